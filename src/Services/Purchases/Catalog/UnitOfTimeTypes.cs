/*
 * Units in which billing periods and introductory offers are measured, written to maps by name.
 */
namespace Brisko.Payments.IAP.Impl;

public enum UnitOfTimeTypes
{
    Day = 0,
    Week = 1,
    Month = 2,
    Year = 3,
}
