namespace Farlane.Game;

/// <summary>A glow on the challenge's button, during the first session only and until the button is pressed.</summary>
public sealed class DCHighlighter : Component
{
    public void Trigger_DCSelected() => Object.Active = false;

    protected override void Start()
    {
        PropertyStore.CheckOrCreate(ref PropertyStore.characterSave.dcHighlighter);
        DCHighlighterSave save = PropertyStore.characterSave.dcHighlighter;
        Object.Active = !save.dchighlightDisplayed;
        save.dchighlightDisplayed = true;
    }
}
