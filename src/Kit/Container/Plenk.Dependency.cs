/*
 * Gives packages of services their base classes. Builder.Register creates a package through its
 * parameterless constructor, registers the types in Dependencies, and then calls Init with itself.
 * The generic variants only turn their type arguments into that list, in the order written.
 */
namespace Brisko.Core;

public sealed partial class Plenk
{
    /// <summary>
    /// A package of services. Its type arguments, where it has some, are the packages to register before it.
    /// </summary>
    public abstract class Dependency
    {
        public virtual IReadOnlyList<Type> Dependencies => [];

        /// <summary>
        /// Runs after the prerequisites' Init, unless packages name each other in a circle, so a
        /// factory set here replaces one that they set for the same type.
        /// </summary>
        public abstract void Init(Builder plenkBuilder);
    }

    /// <summary>
    /// The type arguments have no constraint, but each must be a concrete package: Register casts
    /// the created object to Dependency.
    /// </summary>
    public abstract class Dependency<T1> : Dependency
    {
        public override IReadOnlyList<Type> Dependencies => [typeof(T1)];
    }

    public abstract class Dependency<T1, T2> : Dependency
    {
        public override IReadOnlyList<Type> Dependencies => [typeof(T1), typeof(T2)];
    }

    public abstract class Dependency<T1, T2, T3> : Dependency
    {
        public override IReadOnlyList<Type> Dependencies => [typeof(T1), typeof(T2), typeof(T3)];
    }

    public abstract class Dependency<T1, T2, T3, T4> : Dependency
    {
        public override IReadOnlyList<Type> Dependencies => [typeof(T1), typeof(T2), typeof(T3), typeof(T4)];
    }

    public abstract class Dependency<T1, T2, T3, T4, T5> : Dependency
    {
        public override IReadOnlyList<Type> Dependencies =>
            [typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5)];
    }

    public abstract class Dependency<T1, T2, T3, T4, T5, T6> : Dependency
    {
        public override IReadOnlyList<Type> Dependencies =>
            [typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5), typeof(T6)];
    }

    /// <summary>
    /// There are no variants for 7 to 17 prerequisites; a package with that many can override
    /// Dependencies itself.
    /// </summary>
    public abstract class Dependency<T1, T2, T3, T4, T5, T6, T7, T8, T9, T10, T11, T12, T13, T14, T15, T16, T17, T18>
        : Dependency
    {
        public override IReadOnlyList<Type> Dependencies =>
            [
                typeof(T1),
                typeof(T2),
                typeof(T3),
                typeof(T4),
                typeof(T5),
                typeof(T6),
                typeof(T7),
                typeof(T8),
                typeof(T9),
                typeof(T10),
                typeof(T11),
                typeof(T12),
                typeof(T13),
                typeof(T14),
                typeof(T15),
                typeof(T16),
                typeof(T17),
                typeof(T18),
            ];
    }
}
