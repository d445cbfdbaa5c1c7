/*
 * Identifies a player of the games service; Image may be null.
 */
namespace Farlane.Sdks;

public sealed record GamesUser(string Id, string UserName, Sprite? Image = null);
