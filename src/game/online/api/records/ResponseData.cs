namespace Farlane.Game;

/// <summary>What a reply carries. Members are named as on the wire.</summary>
public abstract class ResponseData;
