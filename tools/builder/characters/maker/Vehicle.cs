using System.Numerics;
using static Farlane.Characters.Clay;
using static Farlane.Characters.Props;

namespace Farlane.Characters;

/// <summary>
/// The Skipper: a soap-box racer grown out of a mail crate. The body's paint takes the driver's colour.
/// The seat is where the driving clips sit down; everything rides on "Body" except the wheels' ground line.
/// </summary>
sealed class Vehicle
{
    readonly Prop m_car = new("vehicle");
    readonly Prop.Node m_body;

    Vehicle()
    {
        m_body = m_car.Add("Body");
        Hull();
        foreach (float side in Sides)
            Flank(side);
        Fittings();
        Badge();
        Flag();
        Wheel("WheelFL", V(-.64f, .245f, .66f));
        Wheel("WheelFR", V(.64f, .245f, .66f));
        Wheel("WheelBL", V(-.64f, .245f, -.62f));
        Wheel("WheelBR", V(.64f, .245f, -.62f));
        foreach (float side in Sides)
            Jet(side);
    }

    public static Prop Make() => new Vehicle().m_car;

    Solid Painted(float cell)
    {
        Solid solid = m_body.Put(Piece(White, cell, .75f));
        solid.Tinted = true;
        return solid;
    }

    void Hull() => Painted(.026f)
        .Add(new Egg(V(0, .4f, .05f), V(.56f, .27f, 1.08f)))
        .Add(new Egg(V(0, .42f, -.55f), V(.6f, .25f, .52f)), .12f)
        .Cut(new Egg(V(0, .74f, -.12f), V(.36f, .44f, .52f)), .05f)
        .Keep(new Slab(V(0, .42f, 0), V(.62f, .26f, 1.12f), .1f), .06f);

    /// <summary>Mudguards and lights.</summary>
    void Flank(float side)
    {
        Solid guard = Painted(.024f);
        foreach (float z in (float[])[.66f, -.62f])
            guard.Add(new Drum(V(side * .63f, .27f, z), .345f, .345f, .145f, .06f, Turn(0, 0, 90)))
                .Cut(new Drum(V(side * .68f, .24f, z), .285f, .285f, .3f, .01f, Turn(0, 0, 90)));
        guard.Keep(new Half(V(0, .33f, 0), -Vector3.UnitY), .03f);
        m_body.Put(Piece(White, .018f, 1)).Add(new Egg(V(side * .27f, .47f, 1f), V(.12f, .12f, .1f))).Glow = .35f;
        m_body.Put(Piece(Brass, .016f, .9f)).Add(new Hoop(V(side * .27f, .47f, 1.02f), .125f, .028f, Turn(90)));
        m_body.Put(Piece(Coral, .015f, .8f)).Add(new Egg(V(side * .36f, .47f, -1.03f), V(.085f, .06f, .05f))).Glow = .7f;
    }

    /// <summary>Stripe, bumpers, seat, screen: what makes it a toy that somebody looked after.</summary>
    void Fittings()
    {
        m_body.Put(Piece(White, .022f, .75f)).Add(new Egg(V(0, .407f, .05f), V(.562f, .272f, 1.084f)))
            .Keep(new Slab(V(0, .6f, .76f), V(.12f, .2f, .34f), .01f), .01f);
        m_body.Put(Piece(Wood, .02f, .2f)).Add(new Tube([V(-.52f, .26f, .92f), V(0, .26f, 1.2f), V(.52f, .26f, .92f)], [.06f, .068f, .06f]));
        m_body.Put(Piece(Wood, .02f, .2f)).Add(new Tube([V(-.52f, .27f, -.98f), V(0, .27f, -1.12f), V(.52f, .27f, -.98f)], [.055f, .06f, .055f]));
        m_body.Put(Piece(Hide, .022f, .25f)).Add(new Slab(V(0, .27f, -.08f), V(.3f, .065f, .3f), .055f))
            .Add(new Slab(V(0, .44f, -.41f), V(.3f, .2f, .075f), .065f, Turn(-14)), .03f);
        m_body.Put(Piece(Ink, .02f, .3f)).Add(new Hoop(V(0, .615f, -.12f), .36f, .03f, null, 1.42f, .9f));
        m_body.Put(Piece(Glass, .018f, 1)).Add(new Slab(V(0, .7f, .42f), V(.3f, .13f, .018f), .016f, Turn(-28))).Glow = .25f;
        Vector3[] frame = [V(-.31f, .6f, .37f), V(-.29f, .83f, .36f - .12f), V(.29f, .83f, .36f - .12f), V(.31f, .6f, .37f)];
        m_body.Put(Piece(Brass, .015f, .9f)).Add(new Tube(frame, [.018f, .022f, .022f, .018f]));
        m_body.Put(Piece(Ink, .015f, .3f)).Add(new Hoop(V(0, .6f, .2f), .115f, .024f, Turn(-52)));
    }

    /// <summary>On the tail: an envelope with wings, as large as the back allows.</summary>
    void Badge()
    {
        m_body.Put(Piece(White, .016f, .3f)).Add(new Slab(V(0, .46f, -1.03f), V(.17f, .105f, .03f), .02f, Turn(-10)))
            .Paint(new Tube([V(-.16f, .56f, -1.06f), V(0, .45f, -1.06f), V(.16f, .56f, -1.06f)], [.013f, .013f, .013f]), Coral);
        foreach (float side in Sides)
            m_body.Put(Piece(Gold, .014f, .5f))
                .Add(new Tube([V(side * .16f, .46f, -1.03f), V(side * .27f, .53f, -1.0f)], [.05f, .02f], Vector3.UnitZ, .5f));
    }

    void Flag()
    {
        Prop.Node pole = m_car.Add("Flag", V(-.4f, .58f, -.8f), m_body);
        pole.Put(Piece(Brass, .012f, .8f)).Add(new Tube(V(-.4f, .56f, -.8f), V(-.4f, 1.25f, -.84f), .016f, .011f));
        pole.Put(Piece(Coral, .014f, .2f))
            .Add(new Tube([V(-.4f, 1.16f, -.84f), V(-.4f, 1.13f, -1.0f), V(-.4f, 1.18f, -1.22f)], [.085f, .065f, .012f], Vector3.UnitX, .17f));
    }

    void Wheel(string name, Vector3 axle)
    {
        Prop.Node wheel = m_car.Add(name, axle, m_body);
        wheel.Put(Piece(Rubber, .02f, .15f)).Add(new Drum(axle, .245f, .245f, .115f, .06f, Turn(0, 0, 90)));
        var face = axle + V(MathF.Sign(axle.X) * .105f, 0, 0);
        Solid hub = wheel.Put(Piece(Cream, .015f, .5f)).Add(new Drum(face, .15f, .15f, .028f, .02f, Turn(0, 0, 90)));
        for (int i = 0; i < 5; i++)
            hub.Paint(new Egg(face + Vector3.Transform(V(0, .09f, 0), Turn(i * 72)), V(.2f, .028f, .028f)), Ink);
        wheel.Put(Piece(Brass, .013f, .9f)).Add(new Egg(face + V(MathF.Sign(axle.X) * .025f, 0, 0), V(.03f, .045f, .045f)));
    }

    /// <summary>Jets sleep under the tail and swing out below their hinges to both sides.</summary>
    void Jet(float side)
    {
        var hinge = V(side * .44f, .31f, -.86f);
        var at = hinge + V(side * -.27f, -.04f, 0);
        Prop.Node jet = m_car.Add(Of(side, "JetL", "JetR"), hinge, m_body);
        jet.Put(Piece(Steel, .018f, .85f))
            .Add(new Tube([at + V(0, 0, .17f), at + V(0, 0, .02f), at + V(0, 0, -.18f)], [.05f, .1f, .115f]))
            .Cut(new Drum(at + V(0, 0, -.31f), .085f, .085f, .1f, .01f, Turn(90)));
        jet.Put(Piece(Coral, .016f, .7f)).Add(new Hoop(at + V(0, 0, -.2f), .112f, .024f, Turn(90)));
        jet.Put(Piece(Amber, .016f, 1)).Add(new Egg(at + V(0, 0, -.22f), V(.085f, .085f, .035f))).Glow = 1;
        jet.Put(Piece(Brass, .016f, .8f)).Add(new Tube(hinge, at, .032f, .032f));
        m_car.Add(Of(side, "FlameL", "FlameR"), at + V(0, 0, -.27f), jet);
    }
}
