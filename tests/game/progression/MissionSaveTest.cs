using static Farlane.Game.MissionTracker;

namespace Farlane.Tests;

public class MissionSaveTest
{
    static ActiveMission First => GetActiveMission(0)!;

    [Fact]
    public void Every_mission_comes_back_with_its_own_text_and_reward()
    {
        DailyPlayer.Begin();
        foreach (MissionDataSO definition in Definitions)
        {
            Assign(First, definition);
            var before = Look();
            SaveActiveMisson();
            LoadEvent.GenerateEvent(PropertyStore.ActiveProperties);
            Assert.Equal(before, Look());
        }

        static (string, int, int, bool) Look()
            => (GetMissionDescriptionText(First), First.m_spec.m_coinsAwarded, First.m_spec.m_xpAwarded, First.IsForOneRun);
    }

    [Theory]
    [InlineData("Type", "99")]
    [InlineData("Type", "seven")]
    [InlineData("Target", "0")]
    [InlineData("Target", "499")]
    [InlineData("Start", "")]
    [InlineData("Required Zone", "12")]
    [InlineData("Required Character", "300")]
    public void A_slot_that_cannot_be_read_gets_a_new_mission_and_the_rest_stays(string name, string value)
    {
        DailyPlayer.Begin();
        SetNumCompletedMissions(2);
        SaveActiveMisson();
        Load(($"Mission 1 {name}", value));

        Assert.Equal([4, 2, 3], CurrentActiveMission.Select(mission => mission.m_spec.m_sourceData!.m_missionOrder));
        Assert.Equal(2, GetNumCompletedMissions());
    }

    // The fourteenth asks for 500 rings, and the second, which pays less, for 100.
    [Theory]
    [InlineData(1, 600)]
    [InlineData(14, 200)]
    public void A_mission_that_was_done_before_the_table_changed_its_amount_keeps_its_reward(int order, int amount)
    {
        DailyPlayer.Begin();
        Assign(First, Definitions[order - 1]);
        CompleteMission(First, purchased: false);
        SaveActiveMisson();
        Load(("Mission 1 Target", $"{amount}"), ("Mission 1 Target Scaled", $"{amount}"));

        Assert.Equal((order, true), (First.m_spec.m_sourceData!.m_missionOrder, First.IsCompleted));
    }

    [Fact]
    public void A_save_from_before_levels_gets_a_level_for_every_three_missions()
    {
        DailyPlayer.Begin();
        Load(("Mission Tracker Version", "4"), ("Mission Completed Count", "16"));

        Assert.Equal((6, 16, 19), (XpSystem.GetCurrentLevel(), GetNumCompletedMissions(), GetAssignedMissionCount()));
        Assert.DoesNotContain(CurrentActiveMission, mission => mission.IsCoolingDown);
        Assert.False(XpSystem.IsRewardOwed);
    }

    // The first slot was just completed, the second begun, the third untouched.
    [Theory]
    [InlineData(3, 2, false, 7)]
    [InlineData(2, 2, false, 8)]
    [InlineData(2, 0, true, 31)]
    [InlineData(3, 30, false, 90)]
    public void A_save_of_sets_becomes_a_count_of_missions(int version, int sets, bool isWrapped, int completed)
    {
        DailyPlayer.Begin();
        Load(("Mission Tracker Version", $"{version}"), ("Current Mission Set", $"{sets}"), ("Missions Wrapped", $"{isWrapped}"),
            ("Mission 1 State", "6"), ("Mission 2 State", "4"), ("Mission 2 Start", "0"), ("Mission 2 Current", "1"),
            ("Mission 3 State", "4"), ("Mission 3 Start", "0"), ("Mission 3 Current", "0"));

        Assert.Equal(completed, GetNumCompletedMissions());
        Assert.Equal(sets < 30, First.IsCompleted);
    }

    static void Load(params (string Name, string Value)[] properties)
    {
        foreach ((string name, string value) in properties)
            PropertyStore.Store(name, value);
        LoadEvent.GenerateEvent(PropertyStore.ActiveProperties);
    }
}
