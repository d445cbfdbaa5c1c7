using static Farlane.Game.BossBattleSystem.Phase;
using static Farlane.Game.PlayerStats.StatNames;
using static Farlane.Tests.Battle;

namespace Farlane.Tests;

public class BossBattleTest
{
    readonly Battle m_battle = new();

    BootedGame Game => m_battle.Game;

    [Theory]
    [InlineData("vorlask", 30)]
    [InlineData("vorlask", 75)]
    [InlineData("ombrik", 30)]
    [InlineData("ombrik", 75)]
    public void Every_variant_warns_a_second_ahead_leaves_a_way_and_ends_within_its_phase(string boss, float speed)
    {
        HashSet<string?> played = [];
        (int Springs, int Fought)[] turns = [(0, 0), (0, 1), (10, 1), (10, 2)];
        foreach ((int springs, int fought) in turns)
        {
            PlayerStats.SetStat(SpringsPassed_Run, springs);
            PlayerStats.SetStat(springs > 0 ? BossBattlesHard_Total : BossBattlesEasy_Total, fought);
            SetSpeed(speed);
            m_battle.Begin(boss);
            played.UnionWith(WatchWeapons().Where(phase => phase.IsVariant).Select(phase => phase.Name));
            Assert.Equal(1, Game.Count("OnBossBattleIntroEnd"));
            BossState.Instance.DestroyBoss();
        }
        Assert.Equal(8, played.Count);
    }

    [Fact]
    public void His_road_gives_each_phase_its_seconds_and_ends_in_springs_beyond_the_last()
    {
        SetSpeed(45);
        m_battle.Begin();
        BossBattleSystem battle = BossBattleSystem.Instance;
        BossBattleSystem.Phase[] laid = [.. battle.Phases.Where(phase => phase.TrackDistance > 0)];
        Assert.Equal(Enum.GetValues<Types>().Where(type => type < Types.Vulnerable), laid.Select(phase => phase.Type));
        Assert.All(laid, phase => Assert.Equal(phase.Duration, phase.TrackDistance / Runner.Track.BuiltForSpeed, tolerance: .01f));

        Spring[] springs = Scenes.FindAll<Spring>();
        Assert.Equal([SpringTV.Type.BossEnd, SpringTV.Type.BossEnd, SpringTV.Type.BossEnd], springs.Select(spring => spring.GetSpringType()));
        var randomSign = new Vector4(1 / 6f, 1 - 1 / 3f, 1 / 6f, 1 / 3f);
        Assert.All(Scenes.FindAll<SpringTV>(), sign => Assert.Equal(randomSign, sign.Object.Find("Mast/Sign/Picture")!.Need<Renderer>().Material.Values["patternArea"]));
        m_battle.Reach(Types.Vulnerable);
        Assert.False(Runner.IsSpringJumping);
    }

    [Theory]
    [InlineData(Key.Left)]
    [InlineData(Key.Right)]
    public void A_runner_in_an_outer_lane_stays_in_the_picture_as_the_camera_swings_round(Key side)
    {
        m_battle.Begin();
        m_battle.Reach(Types.Attack1);
        for (int i = 0; i < 2; i++)
        {
            Game.Press(side);
            Game.Pass(.5);
        }
        Assert.NotEqual(Track.Lane.Middle, Runner.getLane());
        m_battle.Reach(Types.TransitionToAttack2);
        Game.StepUntil(() =>
        {
            Vector3 chest = Camera.Main!.ToScreen(Kestro.MeshTransform!.Position + Vector3.UnitY);
            Assert.True(chest.Z > 0);
            Assert.InRange(chest.X, 0, Screen.Width);
            Assert.InRange(chest.Y, 0, Screen.Height);
            return Now == Types.Attack2;
        });
    }

    [Theory]
    [InlineData("vorlask", 30)]
    [InlineData("ombrik", 10)]
    public void A_key_steers_to_its_own_side_of_the_picture_also_while_the_camera_swings_round(string boss, int picturesPerSecond)
    {
        m_battle.Begin(boss);
        Game.Clock.Step = 1d / picturesPerSecond;
        HashSet<(Types?, bool IsMirrored)> steered = [];
        for (; Now < Types.TransitionToVulnerable; Game.Step())
        {
            if (Runner.StrafeHelper is not null)
                continue;
            Track.Lane from = Runner.getLane();
            bool isMirrored = Vector3.Dot(Camera.Main!.Transform.Right, Runner.Transform.Right) < 0;
            Track.Lane to = from == Track.Lane.Middle ? Track.Lane.Right : Track.Lane.Middle;
            Game.Press(to > from != isMirrored ? Key.Right : Key.Left);
            Assert.True(Runner.getLane() == to, $"{Now} leads from {from} to {Runner.getLane()}");
            steered.Add((Now, isMirrored));
        }
        foreach (Types turn in (Types[])[Types.TransitionToAttack1, Types.TransitionToAttack2])
            Assert.Equal(2, steered.Count(moment => moment.Item1 == turn));
    }

    [Fact]
    public void Three_right_gestures_beat_him_and_the_other_boss_comes_next()
    {
        m_battle.Begin();
        m_battle.Await("OnAttackTheBossHintPrompt");
        Assert.Contains(GameMusic.Instance.Object.GetAll<AudioSource>().ToArray(), source => source is { IsPlaying: true, Clip.Name: "music/boss-vorlask" });
        SceneObject weapon = Utils.FindChildByName(Runner.Object, "Weapon")!;
        Assert.Equal((true, "BipLeftBone"), (weapon.Active, weapon.Parent!.Name));

        m_battle.Swipe();
        Game.Step(frames: 9);
        Assert.Same(weapon.Transform, Kestro.AnimationControl!.ThrownWeapon);
        m_battle.Await("OnBossHit");
        m_battle.Swipe();
        Assert.Equal("BipRightBone", weapon.Parent!.Name);
        m_battle.Tap(timing: .45f);
        int landings = Game.Count("OnSpringEnd");
        Game.StepUntil(() =>
        {
            // The next track is laid far from this one, and he is put onto it in mid-air.
            Assert.InRange(Vector3.Distance(Camera.Main!.Transform.Position, Runner.Transform.Position), 0, 40);
            return Game.Count("OnSpringEnd") > landings;
        }, seconds: 90);

        Assert.Equal((3, 1, 0), (Game.Count("OnBossHit"), Game.Count("BossSpringGestureSuccess"), Game.Count("BossSpringGestureFailure")));
        Assert.Equal((1, 1), (PlayerStats.GetStat(DefeatBoss_Total), PlayerStats.GetStat(BossBattlesEasy_Total)));
        Assert.Equal(GameMusic.Piece.Run, GameMusic.Instance.Playing);
        AssertNothingIsLeft();

        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        Game.Restart();
        Assert.Equal("ombrik", BossState.Instance.NextBossName);
    }

    [Fact]
    public void A_wrong_a_missing_or_a_mistimed_gesture_lets_him_get_away_and_the_runner_lands()
    {
        Action[] mistakes =
        [
            () => m_battle.Swipe(isRight: false),
            () => m_battle.Swipe(),
            () =>
            {
                m_battle.Swipe();
                m_battle.Swipe();
                m_battle.Tap(timing: .2f);
            },
        ];
        foreach (Action mistake in mistakes)
        {
            m_battle.Begin();
            mistake();
            m_battle.Await("OnSpringEnd");
            Assert.Equal((1, 0), (Game.Count("BossSpringGestureFailure"), Game.Count("OnBossDefeated")));
            Assert.False(ScoreTracker.LastBossBattleWon());
            Assert.Equal(GameMusic.Piece.Run, GameMusic.Instance.Playing);
            AssertNothingIsLeft();
        }
    }

    [Fact]
    public void A_weapon_takes_the_rings_and_the_next_one_the_life_and_a_revive_clears_the_road()
    {
        m_battle.Begin();
        m_battle.Reach(Types.Attack1Intro);
        Assert.True(RingStorage.HeldRings > 0);
        Runner.Invulnerable = false;
        RunIntoWeaponsUntil("OnRingExplosion");
        Assert.Equal(0, Game.Count("OnKestroDeath"));

        // The next one may follow within a second, and must not touch him yet.
        var missile = new BossMissile.BossMissileCollisionResolver();
        Assert.Equal(CollisionResolver.ResolutionType.Nothing, missile.Resolve(state: null, heldRings: false, Runner.GetIsGhosted()));

        RunIntoWeaponsUntil("OnKestroDeath");
        Game.Pass(.5);
        Runner.Resurrect(freeRevive: true);
        Assert.Empty(Scenes.FindAll<BossWeapon>());
        Runner.Invulnerable = true;
        m_battle.Await("OnAttackTheBossHintPrompt");
    }

    [Fact]
    public void A_missile_hits_him_no_sooner_than_it_reaches_him_also_on_a_slow_machine()
    {
        SetSpeed(75);
        m_battle.Begin();
        m_battle.Reach(Types.Attack1Intro);
        Runner.Invulnerable = false;
        Game.Clock.Step = .1;
        float early = 0;
        EventDispatch.Raised += (name, _) => early = name == "OnRingExplosion" ? Boss.Instance.Warnings.Shown.Min(mark => mark.Seconds) : early;
        RunIntoWeaponsUntil("OnRingExplosion");
        Assert.InRange(early, -.25f, .25f);
    }

    [Fact]
    public void A_shot_that_was_aimed_before_a_revive_is_not_fired_after_it()
    {
        m_battle.Begin();
        m_battle.Reach(Types.Attack1Intro);
        Game.StepUntil(() => Boss.Instance.Warnings.Shown.Count > 0 && Scenes.FindAll<BossWeapon>().Length == 0);
        Game.Pass(.5);
        Runner.Resurrect(freeRevive: true);
        Game.Pass(.7);
        Assert.Empty(Scenes.FindAll<BossWeapon>());
        Game.StepUntil(() => Scenes.FindAll<BossWeapon>().Length > 0);
        Assert.Equal(Types.Attack1, Now);
    }

    [Theory]
    [InlineData(Types.Attack1)]
    [InlineData(Types.Attack2)]
    public void A_shield_takes_the_whole_hit(Types phase)
    {
        m_battle.Begin();
        m_battle.Reach(phase);
        Game.Clock.Step = 1d / 60;
        Runner.Invulnerable = false;
        ShieldMonitor.Instance.Activate();
        RunIntoWeaponsUntil("OnKestroRespawn");
        Game.Pass(.5);
        Assert.False(ShieldMonitor.Instance.IsShielded);
        Assert.Equal((0, 0), (Game.Count("OnKestroStumble"), Game.Count("OnKestroDeath")));
    }

    [Fact]
    public void What_a_blow_has_earned_does_not_rise_again_on_the_flight_to_the_next_boss()
    {
        bool IsShown() => Scenes.Find<HudContent_BossAlertsUGUI>()!.Object.Find("Points")!.Active;
        m_battle.Begin("ombrik");
        m_battle.Swipe();
        Game.StepUntil(IsShown, seconds: 30);
        m_battle.Await("OnBossBattleEnd");
        Game.StepUntil(() => !OverlaySystem.Instance.IsOpen("s_overlay_boss_battle"), seconds: 30);

        BossShortcut.SpringTo("vorlask");
        Game.StepUntil(() => OverlaySystem.Instance.IsOpen("s_overlay_boss_battle"), seconds: 60);
        Game.Step(5);
        Assert.False(IsShown());
    }

    [Theory]
    [InlineData("RequestNewTrackMidGame")]
    [InlineData("OnBossBattleIntroStart")]
    [InlineData("OnBossHit")]
    [InlineData("OnBossBattleOutroStart")]
    public void A_run_that_is_quit_leaves_nothing_of_the_boss(string moment)
    {
        Runner.Invulnerable = true;
        BossShortcut.SpringTo("ombrik");
        if (moment == "OnBossHit")
        {
            m_battle.Await("OnSpringEnd");
            m_battle.Swipe();
        }
        m_battle.Await(moment);
        Game.Step(5);
        MenuTriggers.Instance.Trigger_QuitMidGame();
        Game.WaitFor(MenuEnums.menu_main);
        Game.Pass(2);
        AssertNothingIsLeft();
        Assert.Equal(1, Time.Scale);
    }

    [Theory]
    [InlineData("vorlask", "OnBossBattleIntro")]
    [InlineData("ombrik", "OnBossBattleOutro")]
    public void While_a_card_shows_he_stirs_in_his_place_and_not_in_a_pause_and_goes_on_without_a_jump(string boss, string card)
    {
        const float longestStep = .3f;
        m_battle.Begin(boss);
        m_battle.Await(card + "Start");
        Game.Step();
        Transform craft = Boss.Instance.Object.Find("Model/Craft")!.Transform;
        Transform[] joints = [.. craft.Object.GetAll<Transform>(Reach.AllChildren)];
        Vector3[] Pose() => [.. joints.Select(joint => joint.Position)];
        Vector3 place = craft.Position;
        Vector3[] frozen = Pose(), last = frozen;
        float most = 0;
        bool hasPaused = false;
        for (int framesAfter = 0; framesAfter < 2;)
        {
            Game.Step();
            framesAfter += Game.Count(card + "End");
            Vector3[] now = Pose();
            Assert.All(now.Zip(last, Vector3.Distance), step => Assert.InRange(step, 0, longestStep));
            Assert.InRange(framesAfter > 0 ? 0 : Vector3.Distance(craft.Position, place), 0, .03f);
            most = Math.Max(most, now.Zip(frozen, Vector3.Distance).Max());
            last = now;
            if (hasPaused || most < .1f)
                continue;
            hasPaused = true;
            Game.Press(Key.Escape);
            last = Pose();
            Game.Pass(1);
            Assert.Equal(last, Pose());
            Game.Press(Key.Escape);
        }
        Assert.True(hasPaused);
    }

    [Fact]
    public void A_boss_who_is_unloaded_in_a_freeze_lets_time_run_and_the_runner_land()
    {
        foreach (string freeze in (string[])["OnBossBattleIntroStart", "OnBossBattleOutroStart"])
        {
            m_battle.Begin();
            m_battle.Await(freeze);
            Assert.Equal(0, Time.Scale);
            BossState.Instance.DestroyBoss();
            Assert.Equal(1, Time.Scale);
            m_battle.Await("OnSpringEnd");
            AssertNothingIsLeft();
        }
    }

    [Fact]
    public void Nothing_is_allocated_while_missiles_fly()
    {
        m_battle.Begin();
        m_battle.Reach(Types.Attack1);
        Game.Step(frames: 60);
        Assert.Equal(0, Game.BytesOf(frames: 180));
    }

    [Theory]
    [InlineData(3, 0, new[] { 0f, 0, 0, 0 })]
    [InlineData(4, 0, new[] { 1f })]
    [InlineData(4, 1, new[] { .25f, .5f, .75f, .75f })]
    public void The_chance_of_a_boss_from_the_second_spring_on_depends_on_runs_and_meetings(int runs, int meetings, float[] chances)
    {
        PlayerStats.SetStat(NumberOfRuns_Total, runs);
        PlayerStats.SetStat(BossBattles_Total, meetings);
        Assert.Equal(0, Runner.Track.BossBattleChance);
        foreach (float chance in chances)
        {
            Runner.InternalMotionState.ForceState(new MotionSpringAscentState(SpringTV.Type.ChangeZone, destination: 1, SpringTV.CreateFlags.None));
            m_battle.Await("OnSpringEnd");
            Assert.Equal(chance, Runner.Track.BossBattleChance);
        }
    }

    /// <summary>Follows the marks on the lanes up to the boss's flight, and judges each weapon as it comes level with the runner.</summary>
    HashSet<BossBattleSystem.Phase> WatchWeapons()
    {
        double[] markedSince = new double[Track.LaneCount];
        List<(double Time, Track.Lane Lane)> arrivals = [];
        HashSet<BossWeapon> passed = [];
        HashSet<BossBattleSystem.Phase> phases = [];
        double hintedSince = 0;
        for (; Now != Types.TransitionToVulnerable; Game.Step())
        {
            if (phases.Add(BossBattleSystem.Instance.CurrentPhase!) && Now == Types.Attack1)
                hintedSince = Time.Now;
            BossWeapon[] weapons = [.. Boss.Instance.Object.Parent!.GetAll<BossWeapon>(Reach.Children).ToArray()];
            passed.IntersectWith(weapons.Where(HasPassed));
            foreach (BossWeapon weapon in weapons.Where(weapon => HasPassed(weapon) && passed.Add(weapon)))
            {
                Assert.True(Time.Now - markedSince[(int)weapon.Lane] >= 1, $"{weapon} was marked for {Time.Now - markedSince[(int)weapon.Lane]} s");
                Assert.True(Now is Types.Attack1Intro or Types.Attack1 or Types.Attack2, $"{weapon} arrives in {Now}");
                arrivals.Add((Time.Now, weapon.Lane));
            }
            foreach (Track.Lane lane in Enum.GetValues<Track.Lane>())
                if (!Boss.Instance.Warnings.Shown.Any(mark => mark.Lane == lane) && !weapons.Any(weapon => weapon.Lane == lane && IsLevel(weapon)))
                    markedSince[(int)lane] = Time.Now;
        }

        Assert.InRange(arrivals[0].Time - hintedSince, 1, 2);
        int launched = phases.SelectMany(phase => phase.m_attackSettings).Sum(attack => attack.minesNumber);
        Assert.True(launched == arrivals.Count, $"of {launched} weapons these arrived by {Time.Now}: {string.Join(' ', arrivals)}");
        // Two lane changes fit into any stretch in which not all three lanes are hit.
        const double timeForTwoLanes = 1.2;
        foreach ((double time, _) in arrivals)
            Assert.True(arrivals.Where(other => other.Time >= time && other.Time < time + timeForTwoLanes).DistinctBy(other => other.Lane).Count() < Track.LaneCount);
        return phases;
    }

    static float Ahead(BossWeapon weapon) => Vector3.Dot(weapon.Transform.Position - Runner.Transform.Position, Runner.Transform.Forward);

    static bool HasPassed(BossWeapon weapon) => weapon is BossMissile == Ahead(weapon) > 0;

    static bool IsLevel(BossWeapon weapon) => Math.Abs(Ahead(weapon)) < 5;

    void RunIntoWeaponsUntil(string eventName)
    {
        for (; Game.Count(eventName) == 0; Game.Step(10))
        {
            Assert.True(Now < Types.TransitionToVulnerable, $"no {eventName}");
            if (Game.Count("OnRingExplosion") > 0)
                RingStorage.HeldRings = 0;
            if (Boss.Instance.Warnings.Shown is [var mark, ..] && mark.Lane != Runner.getLane())
                Game.Press(mark.Lane > Runner.getLane() != BossBattleSystem.Instance.IsGestureStrafeFlipped() ? Key.Right : Key.Left);
        }
    }
}
