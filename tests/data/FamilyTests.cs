namespace Lanternhold.Tests;

public class FamilyTests
{
    public abstract class Bell : DataWithOption { protected Bell(int number) => id = number; }
    public sealed class High() : Bell(1);
    public sealed class HighCopied() : Bell(1);
    public sealed class Low() : Bell(2);
    public sealed class Bells : FactoryNormal<Bell>;

    [Fact]
    public void A_class_that_was_copied_with_its_key_is_named_and_the_others_go_on()
    {
        List<string> errors = [];
        void Note(LogLevel level, string text) => errors.Add(text);
        Log.Written += Note;
        var made = (Bells.Get(1), Bells.Get(2));
        Log.Written -= Note;
        Assert.IsType<High>(made.Item1);
        Assert.IsType<Low>(made.Item2);
        Assert.Contains("HighCopied", Assert.Single(errors));
    }
}
