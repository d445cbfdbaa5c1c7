namespace Farlane.Game;

// Two rings that turn against each other over every target on offer.
public sealed partial class TargetManager
{
    const float DegreesPerSecond = 360;

    [Authored] Material? m_innerTargetMaterial;
    [Authored] Material? m_outerTargetMaterial;
    [Authored] Colour m_goodTargetColour = Colour.Parse("#06E006");
    [Authored] Colour m_badTargetColour = Colour.Parse("#E00606");

    [Authored] bool m_targetsAppearInstantly = true;
    [Authored] float m_targetAppearDuration = 0.6f;
    [Authored] float m_initialTargetScale = 30;
    [Authored] float m_finalTargetScale = 8;
    [Authored] float m_outTargetInitialScaling = 2;
    [Authored] float m_initialAlpha;
    [Authored] float m_finalAlpha = 1;

    protected override void LateStep()
    {
        foreach (TargetDescription record in m_activeTargets)
            if (record.IsOffered && record.Target.Exists && Camera.Main is { } camera)
                DrawReticule(record, camera);
    }

    void DrawReticule(TargetDescription record, Camera camera)
    {
        float appeared = m_targetsAppearInstantly ? 1 : Math.Min(1, (record.Age ?? 0) / m_targetAppearDuration);
        Colour colour = record.Target.IsAttackableFromAir ? m_goodTargetColour : m_badTargetColour;
        colour = colour with { A = float.Lerp(m_initialAlpha, m_finalAlpha, appeared) };

        Vector3 place = record.Target.GetTargetPosition();
        Quaternion facing = Maths.LookRotation(place - camera.Transform.Position, Vector3.UnitY);
        Matrix4x4 pose = Matrix4x4.CreateFromQuaternion(facing) * Matrix4x4.CreateTranslation(place);
        float turn = float.DegreesToRadians((float)(Time.RealNow * DegreesPerSecond % 360));

        DrawRing(m_innerTargetMaterial, m_initialTargetScale, turn);
        DrawRing(m_outerTargetMaterial, m_initialTargetScale * m_outTargetInitialScaling, -turn);

        void DrawRing(Material? material, float initialScale, float radians)
        {
            if (material is null)
                return;
            Matrix4x4 size = Matrix4x4.CreateScale(float.Lerp(initialScale, m_finalTargetScale, appeared));
            Draw.Mesh(Primitives.Square, material, size * Matrix4x4.CreateRotationZ(radians) * pose, tint: colour);
        }
    }
}
