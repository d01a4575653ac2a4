/*
 * Tells the payment channels on Android apart; the explicit numbers keep their values when members
 * are reordered.
 */
namespace Brisko.Payments.IAP;

public enum AndroidStore
{
    GooglePlay = 0,
    Amazon = 1,
    Stripe = 2,
}
