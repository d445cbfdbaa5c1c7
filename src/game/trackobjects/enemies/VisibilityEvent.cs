namespace Farlane.Game;

/// <summary>Tells whether an enemy can be seen now.</summary>
public sealed class VisibilityEvent : CallbackList<bool>;
