/*
 * Checks that EngineTaskUtil ties a Task to a coroutine which the stage runs frame by frame: its
 * end, its failure, its cancellation and the limit on how many run at once. The tests start Steps,
 * advance with Frame and look at the task. Steps counts in the field _steps, which all routines of
 * a test share.
 */
using System.Collections;
using Brisko.Core.Tasks;
using Lightbox;

namespace Lexaloo.Tests.Kit;

public class EngineRoutinesTest : StageTest
{
    private int _steps;

    private IEnumerator Steps(int count, Exception? failure = null)
    {
        for (; _steps < count; _steps++)
            yield return Wait.Frame;
        if (failure != null)
            throw failure;
    }

    [Fact]
    public void A_task_ends_with_its_routine()
    {
        var task = EngineTaskUtil.RunEngineCoroutine(Steps(3));

        // Three frames use up the three waits; only the fourth lets the routine run past its loop
        // and end.
        Frame(3);
        Assert.False(task.IsCompleted);
        Frame();

        Assert.True(task.IsCompletedSuccessfully);
    }

    [Fact]
    public void A_routine_that_throws_fails_its_task()
    {
        var failure = new IOException("disk");
        var task = EngineTaskUtil.RunEngineCoroutine(Steps(1, failure));

        Frame(2);

        Assert.Same(failure, task.Exception!.InnerException);
        // The failure is logged too. Taking the error here keeps the stage from failing the test
        // over it.
        Assert.Contains("disk", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_canceled_routine_takes_no_further_step()
    {
        using var cancellation = new CancellationTokenSource();
        var task = EngineTaskUtil.RunEngineCoroutine(Steps(10), cancellation.Token);
        Frame(2);

        cancellation.Cancel();
        Assert.True(task.IsCanceled);
        var taken = _steps;
        Frame(3);

        Assert.Equal(taken, _steps);
        // With a token that is already canceled the routine isn't even started, or Unreachable
        // would fail the test.
        Assert.True(EngineTaskUtil.RunEngineCoroutine(Unreachable(), cancellation.Token).IsCanceled);

        static IEnumerator Unreachable()
        {
            Assert.Fail("It was canceled before its start.");
            yield break;
        }
    }

    [Fact]
    public void There_is_a_limit_to_the_routines_at_once()
    {
        using var cancellation = new CancellationTokenSource();
        var tasks = Enumerable
            .Range(0, 257)
            .Select(_ => EngineTaskUtil.RunEngineCoroutine(Steps(int.MaxValue), cancellation.Token))
            .ToArray();

        // Places 0 to 255 are accepted, so the 257th routine is the first one refused. Its task
        // fails at once.
        Assert.Equal("Too many Engine coroutines are created.", tasks[256].Exception!.InnerException!.Message);
        Assert.Single(TakeErrors());
        Assert.DoesNotContain(tasks[..256], task => task.IsCompleted);

        cancellation.Cancel();
        Frame();
        // Steps goes on from the shared count, so a leftover of 1 or more would end the next
        // routine without a wait.
        _steps = 0;
        // A refused routine would have a completed, failed task; an unfinished one shows that
        // canceling freed the places.
        Assert.False(EngineTaskUtil.RunEngineCoroutine(Steps(1)).IsCompleted);
        Frame(3);
    }
}
