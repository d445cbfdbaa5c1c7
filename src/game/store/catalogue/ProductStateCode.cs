namespace Farlane.Game;

/// <summary>How much the platform's store has told of a product.</summary>
public enum ProductStateCode
{
    ProductInfoNone,
    ProductInfoFetching,
    ProductInfoDone,
    ProductInfoError,
    ProductInfoErrorNA,
    ProductInfoDoneRrefershing,
}
