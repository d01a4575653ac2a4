namespace Brisko.Core;

public sealed partial class Plenk
{
    /// <summary>
    /// Says which package belongs beside another. Packages are named by their full class names, since the one that
    /// says so need not know them.
    /// </summary>
    [AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
    public sealed class DependencyUnionExpectedAttribute : Attribute
    {
        public DependencyUnionExpectedAttribute(
            string ifPresentDependencyClassFullName,
            string thenRequiredDependencyClassFullName,
            bool required
        )
        {
            (IfPresentPackageName, IfPresentDependencyClassName) = Split(ifPresentDependencyClassFullName);
            (ThenRequiredPackageName, ThenRequiredDependencyClassName) = Split(thenRequiredDependencyClassFullName);
            IsRequired = required;
        }

        public string IfPresentDependencyClassName { get; }

        public string IfPresentPackageName { get; }

        public string ThenRequiredDependencyClassName { get; }

        public string ThenRequiredPackageName { get; }

        /// <summary>Whether a missing partner stops the build; otherwise it only warns.</summary>
        public bool IsRequired { get; }

        internal string Describe(Type package, string verb) =>
            $"The class {package.Name} {verb} {ThenRequiredDependencyClassName} if {IfPresentDependencyClassName} "
            + $"is registered. Please either register the package {ThenRequiredPackageName} containing "
            + $"{ThenRequiredDependencyClassName} or remove the package {IfPresentPackageName} containing "
            + IfPresentDependencyClassName;

        private static (string Package, string Class) Split(string fullName)
        {
            var dot = fullName.LastIndexOf('.');
            return (fullName[..Math.Max(dot, 0)], fullName[(dot + 1)..]);
        }
    }
}
