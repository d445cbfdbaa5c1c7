/*
 * The native billing class's error number is cast to these values, so their order must stay.
 */
namespace Farlane.Game;

public enum PaymentErrorCode
{
    ErrorUnknown,
    ErrorClientInvalid,
    ErrorPaymentCancelled,
    ErrorPaymentInvalid,
    ErrorPaymentNotAllowed,
}
