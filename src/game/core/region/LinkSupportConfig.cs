namespace Farlane.Game;

public sealed record LinkSupportConfig(string? PrivacyPolicyLink, string? TermsOfServiceLink, string? UrlAppAndroid, string? UrlAppIos);
