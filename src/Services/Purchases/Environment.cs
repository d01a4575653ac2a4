/*
 * Names the back-end environments, each with a fixed number that reordering doesn't change.
 */
namespace Brisko.Payments.IAP;

public enum Environment
{
    Production = 0,
    Staging = 1,
    Staging2 = 2,
    Smoke = 3,
    Smoke2 = 4,
    Smoke3 = 5,
    Smoke4 = 6,
    Smoke5 = 7,
    Smoke6 = 8,
    Local = 9,
    Dev = 10,
}
