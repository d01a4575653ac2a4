/*
 * Names the store's tabs, numbered otherwise than in tab ids.
 */
namespace Lexaloo.Store;

public enum StoreTabType
{
    Invalid = 0,
    Coins = 1,
    PowerUps = 2,
    Premiums = 3,
}
