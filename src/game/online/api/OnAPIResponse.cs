namespace Farlane.Game;

public delegate void OnAPIResponse<T>(BaseMessage<T> response) where T : ResponseData;
