namespace Farlane.Game;

/// <summary>A network that has no SDK here: a slot that names it stays empty.</summary>
public sealed class JXAdProviderChartboost : JXAdProvider;
