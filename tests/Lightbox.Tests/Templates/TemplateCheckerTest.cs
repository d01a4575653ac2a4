/*
 * Tests that TemplateChecker finds mistakes in templates, pictures, clips, animators and materials
 * and tells where they are. A test writes small files into the folder of its Views, runs the
 * checker over that folder and expects exactly one problem, so one mistake must not bring further
 * messages after it. ForbiddenText adds a rule to the checker's own, and one test holds the XML
 * schema against the template language.
 */
using System.Xml.Linq;
using System.Xml.Schema;
using Lightbox;

namespace Lexaloo.Tests.Scenes;

public sealed class TemplateCheckerTest : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test and each row, so a case starts with
    /// its own Views and ends it in Dispose.
    /// </summary>
    private readonly Views _views = new();

    public void Dispose() => _views.Dispose();

    /// <summary>
    /// Each row gives a mistake and the beginning of its message. The comparison is StartsWith, so
    /// a row may break off where the message goes on, for example to list the fields that do exist.
    /// </summary>
    [Theory]
    [InlineData("<Nonsense/>", "there is no component Nonsense")]
    [InlineData(
        "<Picture colour='#FFFFFF'/>",
        "Picture has no field colour: AlphaHitTestMinimumThreshold, BorderScale, "
    )]
    [InlineData("<Picture color='red'/>", "\"red\" should be #RRGGBB or #RRGGBBAA")]
    [InlineData("<Picture shape='Round'/>", "\"Round\" should be Simple, Sliced, Filled")]
    [InlineData("<Picture fill='0,5'/>", "\"0,5\" should be a number")]
    [InlineData("<Picture sprite='pictures/gone'/>", "there is no Sprite pictures/gone")]
    [InlineData("<Wiring item='#Gone'/>", "there is no object #Gone")]
    [InlineData("<Wiring item='Side'/>", "there is no object Side: write . or #Name or @address")]
    [InlineData("<Wiring shown='#Side'/>", "#Side has no Picture")]
    [InlineData("<Wiring other='@Gone'/>", "there is no object @Gone")]
    [InlineData("<Wiring><Choices><Choice stat='x'/></Choices></Wiring>", "Choice has no field stat: ")]
    [InlineData(
        "<Button><Clicked><Call on='#Side' method='Go'/></Clicked></Button>",
        "Clicked calls Go, which Side lacks"
    )]
    [InlineData(
        "<Button><Clicked><Call on='#Side' method='Active' value='x'/></Clicked></Button>",
        "Clicked calls Act"
    )]
    [InlineData(
        "<Wiring><Choices><Choice><Picked><Call on='#Side' method='Go'/></Picked></Choice></Choices></Wiring>",
        "Picked calls Go, which Side lacks"
    )]
    [InlineData("<Canvas sortingLayer='Gone'/>", "sortingLayer refuses Gone: there is no sorting layer Gone")]
    [InlineData("<Object name='Side'/>", "the name Side is used twice in this file")]
    [InlineData("<Object at='middle'/>", "there is no place called middle")]
    [InlineData("<Object width='5'/>", "an object has no attribute width")]
    [InlineData("<Use template='Gone'/>", "there is no template Gone")]
    [InlineData("<Use template='Page'/>", "Page would contain itself")]
    [InlineData("<Use template='Part'><Set path='Gone' active='false'/></Use>", "there is no Gone in Part")]
    [InlineData("<Use template='Pair'><Set path='Face' tag='x'/></Use>", "Face could mean several objects in Pair")]
    [InlineData("<Use template='Part'><Set component='Wiring' text='x'/></Use>", "Part has no Wiring")]
    [InlineData("<Use template='Part'><Picture/></Use>", "only Set, Add and Remove can change another template")]
    [InlineData("<Object><Picture></Object>", "The 'Picture' start tag")]
    public void A_mistake_is_found_with_its_file_and_line(string mistake, string text)
    {
        // The helpers serve single rows: Part is empty, so whatever a row looks for in it is
        // missing, and Pair holds Head twice, so Face has two meanings there.
        _views.Template("Part", "<Template/>");
        _views.Template("Head", "<Template><Object name='Face'/></Template>");
        _views.Template("Pair", "<Template><Use template='Head'/><Use template='Head'/></Template>");
        _views.Template("Page", $"<Template>\n  <Object name='Side'/>\n  {mistake}\n</Template>");

        // Single also demands that the helpers bring no problem of their own and that a mistake is
        // not told twice.
        var problem = Assert.Single(new TemplateChecker([_views.Folder]).Run());

        Assert.Equal((Path.Combine(_views.Folder, "views", "Page.xml"), 3), (problem.File, problem.Line));
        Assert.StartsWith(text, problem.Text);
    }

    /// <summary>
    /// The line is where the text breaks off: the SVG has one line break before its torn tag, so 2,
    /// while a PNG has no lines to count and gets 1.
    /// </summary>
    [Theory]
    [InlineData("torn.svg", "<svg viewBox='0 0 9 9'>\n<circle", 2)]
    [InlineData("torn.png", "\u0089PNG", 1)]
    public void A_damaged_picture_is_found(string name, string content, int line)
    {
        var folder = Directory.CreateDirectory(Path.Combine(_views.Folder, "pictures")).FullName;
        File.WriteAllText(Path.Combine(folder, name), content);

        var problem = Assert.Single(new TemplateChecker([_views.Folder]).Run());

        Assert.Equal((Path.Combine(folder, name), line), (problem.File, problem.Line));
    }

    /// <summary>
    /// The folder decides what a file should be: a Clip is right under clips but a mistake under
    /// materials. Keys are written time:value and must rise in time, so 0.5 after 1 is refused.
    /// </summary>
    [Theory]
    [InlineData("clips/a", "<Clip/>", "a clip needs a length")]
    [InlineData("clips/a", "<Clip><Track field='Picture.colour' keys='0:1'/></Clip>", "\"Picture.colour\" should be")]
    [InlineData("clips/a", "<Clip><Track field='turn' keys='0:1 2'/></Clip>", "\"2\" should be time:value")]
    [InlineData("clips/a", "<Clip><Track field='pos' keys='0:a,b'/></Clip>", "\"a b\" should be two numbers")]
    [InlineData("clips/a", "<Clip><Track field='turn' keys='1:0 0.5:1'/></Clip>", "the key at 0.5 comes too late")]
    [InlineData("animators/a", "<AnimatorGraph><State clip='gone'/></AnimatorGraph>", "there is no Clip gone")]
    [InlineData("animators/a", "<AnimatorGraph><State/><Transition to='x'/></AnimatorGraph>", "there is no state x")]
    [InlineData(
        "animators/a",
        "<AnimatorGraph><State/><Transition when='x'/></AnimatorGraph>",
        "there is no parameter x"
    )]
    [InlineData("materials/a", "<Clip length='1'/>", "this should be a Material")]
    [InlineData("views/Page", "<Object/>", "this should be a Template")]
    [InlineData("views/Page", "<Template><ClipPlayer default='wave'/></Template>", "wave moves Arm, which Page lacks")]
    [InlineData("views/Page", "<Template><ClipPlayer default='call'/></Template>", "call calls Ring, which Page lacks")]
    public void Clips_and_what_plays_them_are_checked_too(string file, string text, string problem)
    {
        // Both clips are right in themselves, so they add nothing to the rows that leave them
        // alone. They cause a problem only when Page, which has neither Arm nor a method Ring,
        // plays them.
        _views.Write("clips/wave.xml", "<Clip><Track path='Arm' field='turn' keys='0:0 1:9'/></Clip>");
        _views.Write("clips/call.xml", "<Clip length='1'><Cue method='Ring'/></Clip>");
        _views.Write($"{file}.xml", text);

        Assert.StartsWith(problem, Assert.Single(new TemplateChecker([_views.Folder]).Run()).Text);
    }

    [Fact]
    public void A_mistake_in_a_part_is_told_once_and_the_rules_of_the_app_are_asked()
    {
        _views.Template("Part", "<Template>\n  <Wiring text='forbidden'/>\n</Template>");
        _views.Template("Page", "<Template><Use template='Part'/><Use template='Part'/></Template>");

        // The form file(line): error CODE: text is one that MSBuild recognizes as an error.
        Assert.EndsWith(
            "Part.xml(2): error TEMPLATE: this text is forbidden",
            Assert.Single(new TemplateChecker([_views.Folder]).Run()).ToString()
        );
    }

    [Fact]
    public void A_mistake_is_told_where_it_was_written_and_not_where_the_template_below_has_it_right()
    {
        _views.Template("Part", "<Template><Object name='Door'>\n<Wiring text='right'/></Object></Template>");
        _views.Template(
            "Page",
            "<Template base='Part'>\n\n<Set path='Door' component='Wiring' text='forbidden'/></Template>"
        );

        Assert.EndsWith(
            "Page.xml(3): error TEMPLATE: this text is forbidden",
            Assert.Single(new TemplateChecker([_views.Folder]).Run()).ToString()
        );
    }

    [Fact]
    public void The_schema_accepts_what_the_checker_accepts()
    {
        var schemas = new XmlSchemaSet();
        // With null the target namespace is taken from the schema itself.
        schemas.Add(null, TemplateSchema.Make().CreateReader());
        // A schema judges the form alone: no template Badge exists here, and the document still
        // has to pass.
        var right = XDocument.Parse(
            """
            <Template size="20 20">
              <Picture color="#FFFFFF" shape="Sliced"/>
              <Button face="#Face"><Clicked><Call on="." method="Open"/></Clicked></Button>
              <Object name="Face" at="fill"><Wiring words="a b"><Choices><Choice state="on"/></Choices></Wiring></Object>
              <Use template="Badge"><Set path="Text" component="Label" text="3"/></Use>
            </Template>
            """
        );
        // The handler receives the findings and turns them into a failure. Without a handler, as
        // for the wrong document, Validate throws at an error instead.
        right.Validate(schemas, (_, e) => Assert.Fail(e.Message));
        var wrong = XDocument.Parse("<Template><Picture shape='Round'/></Template>");
        Assert.Throws<XmlSchemaValidationException>(() => wrong.Validate(schemas, null));
    }

    /// <summary>
    /// The tests hand the checker folders and never this rule, so it finds the rule by itself. It
    /// therefore holds for the other tests too, whose templates must not use this text unless they
    /// mean to break it.
    /// </summary>
    private sealed class ForbiddenText : ITemplateCheck
    {
        public void Check(SceneObject template, TemplateFindings findings)
        {
            // Below takes in the template's own components, as with the Wiring directly in Part,
            // and inactive: true adds those on objects that are switched off.
            foreach (var wiring in template.Below<Wiring>(inactive: true))
            foreach (var field in TemplateField.AllOf(wiring))
            {
                // The pattern matches just a string with exactly this content; null or a value of
                // another type passes. The finding carries component and field, from which the
                // checker gets the file and line of the value.
                if (field.Value is "forbidden")
                    findings.Error(wiring, field, "this text is forbidden");
            }
        }
    }
}
