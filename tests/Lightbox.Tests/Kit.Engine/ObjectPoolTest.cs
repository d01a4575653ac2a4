/*
 * Checks ObjectPool, which lends out copies of a cell and takes them back for reuse. The tests
 * follow a cell through its life: made in advance, handed out under a parent, returned, and
 * destroyed with the pool or by somebody else. Where a cell waits and how it is hidden are told
 * from its parent's children and from its active state or its Group.
 */
using Lexaloo.Common.Pools;
using Lightbox;

namespace Lexaloo.Tests.Pools;

public class ObjectPoolTest : StageTest
{
    private static SceneObject Cell()
    {
        var cell = new SceneObject("Cell");
        // The pool that hides by group needs this component on the cell.
        cell.Add<Group>();
        return cell;
    }

    [Fact]
    public void A_list_reuses_the_cells_that_scroll_out_of_it()
    {
        var hidden = ObjectPool.CreatePoolContainer(null, "Cells");
        var list = new SceneObject("List");
        var pool = new ObjectPool(Cell(), initialSize: 2, hidden);
        Assert.Equal(2, hidden.Children.Count);

        var first = pool.GetObject(list, out var isFirstNew);
        var second = pool.GetObject(list);
        var third = pool.GetObject(list, out var isThirdNew);
        // Two cells were made in advance, so only the third is new. The count of 3 includes cells
        // that are handed out.
        Assert.Equal((false, true, 3), (isFirstNew, isThirdNew, pool.GetCountInPool()));
        Assert.Equal(3, list.Children.Count);
        Assert.All(list.Children, cell => Assert.True(cell.IsActive));

        second.ReturnObjectToPool();
        Assert.True(second.IsInPool.Value);
        Assert.False(second.Object.Active);
        Assert.Same(second, pool.GetObject());

        // The static method gets only the scene object and has to find its pool from there.
        // ReturnAllObjectsToPool then meets a cell that is already back, and it still ends up in
        // the container once.
        ObjectPool.ReturnObjectToPool(first.Object);
        pool.ReturnAllObjectsToPool();
        Assert.Equal((0, 3), (list.Children.Count, hidden.Children.Count));

        pool.DestroyAllObjects();
        Assert.Equal((0, false), (pool.GetCountInPool(), third.IsAlive()));
    }

    [Fact]
    public void A_cell_can_wait_behind_its_group_and_keep_running()
    {
        var pool = new ObjectPool(Cell(), PoolBehaviour.HideGroup);

        var group = pool.GetObject<Group>()!;
        Assert.Equal((1, true, true), (group.Alpha, group.Interactable, group.BlocksTouches));
        pool.ReturnAllObjectsToPool();

        // The cell is invisible and takes no touches but stays active, unlike the one deactivated
        // by the default behaviour.
        Assert.Equal((0, false, false), (group.Alpha, group.Interactable, group.BlocksTouches));
        Assert.True(group.Object.IsActive);
    }

    [Fact]
    public void Only_waiting_cells_move_with_their_pool()
    {
        var (before, after) = (new SceneObject("Before"), new SceneObject("After"));
        var pool = new ObjectPool(Cell(), initialSize: 2, before);
        var handedOut = pool.GetObject();

        pool.SetParentAndTargetSize(after, initialSize: 3);

        Assert.Equal([handedOut.Object], before.Children);
        // The target of 3 counts the cell still handed out. So the one waiting cell moves over and
        // one new cell is made, which gives 2.
        Assert.Equal(2, after.Children.Count);
    }

    [Fact]
    public void A_cell_that_somebody_else_destroyed_is_reported_and_never_handed_out()
    {
        var pool = new ObjectPool(Cell(), initialSize: 1, parent: null);
        var lost = pool.GetObject();
        // Destroyed behind the pool's back while it is handed out.
        lost.Object.Destroy();

        Assert.NotSame(lost, pool.GetObject());
        // Returning the dead cell is logged as an error and doesn't throw.
        pool.ReturnObjectToPool(lost);

        var errors = TakeErrors();
        Assert.Equal(2, errors.Length);
        Assert.Contains("PoolObject(0) has been destroyed outside the knowledge of the ObjectPool(Cell)", errors[0]);
        Assert.Contains("Attempted to return a null object to the pool(Cell)", errors[1]);
    }
}
