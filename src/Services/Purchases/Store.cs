/*
 * Numbers the stores explicitly, so that reordering the names leaves their values unchanged.
 */
namespace Brisko.Payments.IAP;

public enum Store
{
    Apple = 0,
    AppleMac = 1,
    GooglePlay = 2,
    Amazon = 3,
    Facebook = 4,
    Microsoft = 5,
    Simulator = 6,
    DirectPay = 7,
    Steam = 8,
    MicrosoftUWP = 9,
    StripeAndroid = 10,
}
