/*
 * Lists the introductory offers that IntroductoryPricing can read; other names are refused.
 */
namespace Brisko.Payments.IAP.Impl;

public enum IntroductoryTypes
{
    Free_Trial = 0,
}
