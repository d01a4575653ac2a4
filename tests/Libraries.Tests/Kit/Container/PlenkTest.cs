using Brisko.Core;

namespace Lexaloo.Tests.Kit;

public class PlenkTest
{
    private readonly Plenk.Builder _builder = new(new PlenkSettings("7", "77", "1.2.3"));
    private readonly List<string> _log = [];

    private sealed class Rack(List<string> log) : IDisposable
    {
        public void Dispose()
        {
            log.Add("rack disposed");
            throw new IOException("on purpose");
        }
    }

    private sealed class Board(List<string> log, Rack rack) : IDisposable
    {
        public Rack Rack => rack;

        public void Dispose() => log.Add("board disposed");
    }

    [Fact]
    public void Services_are_built_with_what_they_need_and_disposed_in_reverse()
    {
        _builder.SetFactory(initializer =>
        {
            initializer.OnDispose<Board>(() => _log.Add("board saved"));
            initializer.OnDispose<Board>(() => _log.Add("board cleared"));
            return new Board(_log, initializer.Get<Rack>());
        });
        _builder.SetFactory(_ => new Rack(_log));

        var plenk = _builder.Build(validateDependencyUnions: true);

        Assert.Same(plenk.Get<Rack>(), plenk.Get<Board>().Rack);
        Assert.Equal("1.2.3", plenk.Get<PlenkSettings>().AppVersion);

        plenk.Dispose();
        plenk.Dispose();

        Assert.Equal(["board cleared", "board saved", "board disposed", "rack disposed"], _log);
        Assert.Throws<InvalidOperationException>(() => plenk.Get<Board>());
    }

    [Fact]
    public void The_last_factory_counts_and_decorators_follow_it()
    {
        _builder.SetFactory(_ => "replaced");
        _builder.Set("word");
        _builder.AddDecorator<string>((_, word) => $"<{word}>");
        _builder.AddDecorator<string>((_, word) => $"({word})");

        Assert.Equal("(<word>)", _builder.Build(false).Get<string>());
    }

    [Fact]
    public void A_service_that_nobody_registered_is_named()
    {
        var missing = Assert.Throws<InvalidOperationException>(() => _builder.Build(false).Get<Board>());

        Assert.Equal("Attempting to get Board which has not been registered with set or set factory", missing.Message);
    }

    [Fact]
    public void Services_that_need_each_other_are_named()
    {
        _builder.SetFactory(initializer => new Board(_log, initializer.Get<Rack>()));
        _builder.SetFactory(initializer =>
        {
            initializer.Get<Board>();
            return new Rack(_log);
        });

        var cycle = Assert.Throws<InvalidOperationException>(() => _builder.Build(false));

        Assert.Equal("Cycle detected when executing factory for Board\nRack -> Board -> Board", cycle.Message);
    }

    [Fact]
    public void A_kept_initializer_builds_nothing_once_the_container_is_gone()
    {
        Plenk.Initializer? kept = null;
        _builder.SetFactory(initializer =>
        {
            kept = initializer;
            return new Rack(_log);
        });
        var plenk = _builder.Build(false);
        Assert.Same(plenk.Get<Rack>(), kept!.Get<Rack>());

        plenk.Dispose();

        Assert.Throws<InvalidOperationException>(() => kept.Get<Rack>());
    }

    private abstract class Package : Plenk.Dependency
    {
        public override void Init(Plenk.Builder plenkBuilder) =>
            plenkBuilder.AddDecorator<List<string>>(
                (_, order) =>
                {
                    order.Add(GetType().Name);
                    return order;
                }
            );
    }

    private sealed class Letters : Package
    {
        public override IReadOnlyList<Type> Dependencies => [typeof(Words)];
    }

    [Plenk.DependencyUnionExpected("Some.Package.letters", "Other.Package.Bridge", required: true)]
    private sealed class Words : Package
    {
        public override IReadOnlyList<Type> Dependencies => [typeof(Letters)];
    }

    [Fact]
    public void Packages_are_initialised_once_and_after_those_they_need()
    {
        _builder.Set(_log);
        _builder.RegisterAll([typeof(Words), typeof(Package), typeof(string), typeof(Letters), typeof(Words)]);

        Assert.Equal(["Letters", "Words"], _builder.Build(validateDependencyUnions: false).Get<List<string>>());
    }

    [Fact]
    public void A_package_may_demand_another_beside_a_third()
    {
        _builder.Set(_log);
        _builder.Register<Words>();

        var missing = Assert.Throws<InvalidOperationException>(() => _builder.Build(validateDependencyUnions: true));

        Assert.Equal(
            "The class Words requires Bridge if letters is registered. Please either register the package "
                + "Other.Package containing Bridge or remove the package Some.Package containing letters",
            missing.Message
        );
    }
}
