using System.Runtime.CompilerServices;

namespace Lanternhold;

/// <summary>Makes the game's components and layers known to templates, whoever runs the game: the window, a test or the benchmark.</summary>
static class Classes
{
#pragma warning disable CA2255 // meant for applications, and this is one: the window only shows it
    [ModuleInitializer]
    internal static void Register()
    {
        Template.Register(typeof(Classes).Assembly);
        Template.LayerNames = typeof(EnumBase.GameLayers);
        ContentCheck.Register("Collection/gameplay/building", BuildingRows.Check);
    }
}
