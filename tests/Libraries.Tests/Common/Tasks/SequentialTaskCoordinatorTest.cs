using Lexaloo.Common.Tasks;

namespace Lexaloo.Tests.Tasks;

public class SequentialTaskCoordinatorTest
{
    private readonly SequentialTaskCoordinator _moves = new("Moves");
    private readonly List<string> _sent = [];

    /// <summary>Sends a move as the app does: in its turn, until the back end answers in whatever way.</summary>
    private async Task Send(string move, Task answer)
    {
        using var slot = _moves.GetTaskSlot();
        await slot.WhenReady();
        _sent.Add(move);
        await answer;
    }

    [Fact]
    public async Task Moves_are_sent_in_their_order_whatever_becomes_of_each()
    {
        TaskCompletionSource cat = new(),
            dog = new(),
            owl = new();
        Task[] sends = [Send("CAT", cat.Task), Send("DOG", dog.Task), Send("OWL", owl.Task)];
        Assert.Equal(["CAT"], _sent);
        Assert.Equal(3, _moves.NumActiveSlots);

        // An answer that comes early changes nothing.
        owl.SetResult();
        Assert.Equal(["CAT"], _sent);

        cat.SetException(new IOException("offline"));
        Assert.Equal(["CAT", "DOG"], _sent);

        dog.SetCanceled();
        Assert.Equal(["CAT", "DOG", "OWL"], _sent);
        Assert.False(_moves.IsBusy);

        await Assert.ThrowsAsync<IOException>(() => sends[0]);
        await Assert.ThrowsAsync<TaskCanceledException>(() => sends[1]);
        await sends[2];
    }

    [Fact]
    public void Who_gives_up_before_the_turn_keeps_the_place_in_the_line()
    {
        using var log = new RecordedLog();
        var (first, second, third) = (_moves.GetTaskSlot(), _moves.GetTaskSlot(), _moves.GetTaskSlot());

        second.Dispose();
        Assert.Equal(["Task lock disposed before lock was opened for coordinator Moves!"], log.Texts);
        Assert.Equal((true, false), (first.WhenReady().IsCompleted, third.WhenReady().IsCompleted));

        first.Dispose();
        first.Dispose();
        Assert.True(third.WhenReady().IsCompleted);
        Assert.Equal(1, _moves.NumActiveSlots);
    }
}
