using static Farlane.Game.DialogTriggerController;

namespace Farlane.Game;

/// <summary>Never passes, whatever its option: the game has no social login to ask. Only a request that skips constraints gets past it.</summary>
public sealed class DialogTrigger_FacebookLoginConstraints : DialogTriggerBase
{
    public enum LoginOption
    {
        ShowIfLoggedIn,
        ShowIfNotLoggedIn,
        Disabled,
    }

    public override TriggerConditions TriggerType => TriggerConditions.FacebookLogin;

    [Authored] public LoginOption TypeOfCheck { get; set; } = LoginOption.ShowIfNotLoggedIn;

    public override bool CheckConstraint() => false;

    public override bool GetDataFromFeatureState()
    {
        LoginOption? option = ServerValues.GetOption<LoginOption>(StateRoot, DialogServerPropertyNames.FacebookLogin);
        TypeOfCheck = option ?? TypeOfCheck;
        return option is not null;
    }

    public override string DumpServerRoot() => Dump(DialogServerPropertyNames.FacebookLogin, TypeOfCheck);
}
