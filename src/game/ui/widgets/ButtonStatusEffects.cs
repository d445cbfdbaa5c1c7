namespace Farlane.Game;

/// <summary>Gives the button beside it a second look, for when it cannot be pressed.</summary>
public sealed class ButtonStatusEffects : Component
{
    public static readonly Colour DefaultDisabledText = Colour.Parse("#A5CEFF");
    public static readonly Colour DefaultDisabledOutline = Colour.Parse("#1042A4");

    static readonly Colour s_dimmed = new(.5f, .5f, .5f, .5f);

    [Authored] Image? m_targetImage;

    /// <summary>An icon on the face.</summary>
    [Authored] Image? m_plusImage;
    [Authored] Text? m_targetText;
    [Authored] bool m_alwaysDisabled;

    /// <summary>For a face of another shape than the usual one.</summary>
    [Authored] Sprite? m_disabledBackground;

    // What it wore before; null while it wears that.
    Look? m_enabledLook;

    /// <summary>It has the look of a button that can be pressed.</summary>
    public bool Interactable
    {
        get => m_enabledLook is null;
        set
        {
            if (value)
                SetEnabledButtonState();
            else
                SetDisabledButtonState();
        }
    }

    static QVUIEffectManager? Effects => QVUIEffectManager.Instance;

    BetterOutline? CaptionOutline => m_targetText?.Get<BetterOutline>();

    /// <summary>The first of its kind, which may be an outline.</summary>
    DropShadow? CaptionShadow => m_targetText?.Get<DropShadow>();

    public void SetEnabledButtonState()
    {
        if (m_enabledLook is { } look)
            Wear(look);
        m_enabledLook = null;
    }

    public void SetDisabledButtonState()
    {
        m_enabledLook ??= PresentLook();
        Sprite? face = m_disabledBackground ?? Effects?.GetDisabledButtonBackground() ?? m_targetImage?.Sprite;
        Colour caption = Effects?.GetDisabledTextColour() ?? DefaultDisabledText;
        Colour outline = Effects?.GetDisabledTextOutlineColour() ?? DefaultDisabledOutline;
        Wear(new Look(face, s_dimmed, caption, Rim: outline, outline, HasShadow: false));
    }

    protected override void OnEnabled()
    {
        if (m_alwaysDisabled)
            SetDisabledButtonState();
    }

    protected override void OnDisabled() => SetEnabledButtonState();

    Look PresentLook() => new(
        m_targetImage?.Sprite,
        Icon: Colour.White,
        Caption: m_targetText?.Colour ?? Colour.White,
        Rim: m_targetText?.Rim ?? Colour.Clear,
        Outline: CaptionOutline?.Colour ?? Colour.Black,
        HasShadow: CaptionShadow is { Enabled: true });

    void Wear(Look look)
    {
        m_targetImage?.Sprite = look.Face;
        m_plusImage?.Colour = look.Icon;
        m_targetText?.Colour = look.Caption;
        m_targetText?.Rim = look.Rim;
        CaptionOutline?.Colour = look.Outline;
        CaptionShadow?.Enabled = look.HasShadow;
    }

    readonly record struct Look(Sprite? Face, Colour Icon, Colour Caption, Colour Rim, Colour Outline, bool HasShadow);
}
