/*
 * Marks a batch's progress: AddFile accepts files only in NotStarted, and Complete ends
 * WhenComplete.
 */
namespace Brisko.DLC;

public enum BatchState
{
    NotStarted = 0,
    Pending = 1,
    Complete = 2,
}
