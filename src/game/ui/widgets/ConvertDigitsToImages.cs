namespace Farlane.Game;

/// <summary>Shows a number of 0 or more as a row of drawn digits; of one that is too long, the last ones.</summary>
public sealed class ConvertDigitsToImages : Component
{
    [Authored] public int numberToParse;

    /// <summary>The ones first.</summary>
    [Authored] Image[] digitImagesRightToLeft = [];

    /// <summary>0 to 9.</summary>
    [Authored] Sprite[] digits = [];

    int? storedNumberInt;

    protected override void LateStep()
    {
        if (numberToParse == storedNumberInt)
            return;
        storedNumberInt = numberToParse;
        int rest = Math.Max(numberToParse, 0);
        for (int place = 0; place < digitImagesRightToLeft.Length; place++, rest /= 10)
        {
            Image slot = digitImagesRightToLeft[place];
            slot.Object.Active = place == 0 || rest > 0;
            Show(slot, digits[rest % 10]);
        }
    }

    static void Show(Image slot, Sprite digit)
    {
        slot.Sprite = digit;
        if (slot.Get<LayoutElement>() is { } wish)
            (wish.Smallest, wish.Preferred) = (digit.Size, Vector2.Zero);
    }
}
