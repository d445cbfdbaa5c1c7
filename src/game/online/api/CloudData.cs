namespace Farlane.Game;

/// <summary>One text in the cloud, with the server's stamp and checksum of this copy.</summary>
public sealed record CloudData(string Key, string Data, long Updated, string Checksum);
