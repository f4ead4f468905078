using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Threading.RateLimiting;
using Lanternhold.Online;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.HttpOverrides;
using Npgsql;

// The backend for many players. It keeps nothing: start as many as are needed, behind anything that shares out requests. The switches are in README.md.

const int usual = 64 * 1024, withSave = 300 * 1024;

var builder = WebApplication.CreateSlimBuilder(args);
var settings = builder.Configuration;
builder.Logging.SetMinimumLevel(LogLevel.Warning);

Content.Folder = settings["assets"] ?? "assets";
var database = settings["database"] is { Length: > 0 } address
    ? Database.Shared(NpgsqlDataSource.Create(new NpgsqlConnectionStringBuilder("Max Auto Prepare=100;Maximum Pool Size=40;No Reset On Close=true;" + address)))
    : Database.File(Path.Combine(Directory.CreateDirectory(settings["home"] ?? ".").FullName, "server.db"));
await Prepare();

// Who signs in is counted by his address, so that nobody tries many codes; everybody else by his key, and all of an address together, since keys can be invented.
var (calls, strangers) = (settings.GetValue("calls-a-second", 20), settings.GetValue("strangers-a-minute", 20));
builder.Services.AddRateLimiter(limits =>
{
    limits.RejectionStatusCode = StatusCodes.Status429TooManyRequests;
    limits.GlobalLimiter = PartitionedRateLimiter.Create<HttpContext, string>(http => RateLimitPartition.GetTokenBucketLimiter(Address(http), _ => Bucket(calls * 10, TimeSpan.FromSeconds(1))));
    limits.AddPolicy("caller", http => Backend.IsOpen($"{http.Request.RouteValues["procedure"]}")
        ? RateLimitPartition.GetTokenBucketLimiter(Address(http), _ => Bucket(strangers, TimeSpan.FromMinutes(1)))
        : RateLimitPartition.GetTokenBucketLimiter(Key(http), _ => Bucket(calls, TimeSpan.FromSeconds(1))));
});

var app = builder.Build();
var backend = new Backend(database, TimeProvider.System, Note) { IsWorkshop = settings["workshop"] == "yes" };
if (settings["balancer"] is { Length: > 0 } balancer)
    app.UseForwardedHeaders(new() { ForwardedHeaders = ForwardedHeaders.XForwardedFor, KnownProxies = { IPAddress.Parse(balancer) } });
app.UseRateLimiter();
app.MapGet("/health", () => "ok");
app.MapPost("/call/{procedure}", async (string procedure, HttpContext http) =>
{
    http.Features.Get<IHttpMaxRequestBodySizeFeature>()!.MaxRequestBodySize = procedure == "push_save" ? withSave : usual;
    string parameters;
    try { parameters = await new StreamReader(http.Request.Body).ReadToEndAsync(); }
    catch (BadHttpRequestException cause) { return Results.StatusCode(cause.StatusCode); }
    var reply = await backend.Answer(new(procedure, parameters, Key(http), $"{http.Request.Headers["Call-Id"]}"));
    return Results.Text(reply.Text, "application/json", statusCode: reply.Status);
}).RequireRateLimiting("caller");

app.Lifetime.ApplicationStarted.Register(() => Console.WriteLine($"""
    Players are welcome. They come with
        LANTERNHOLD_SERVER={app.Urls.First().Replace("0.0.0.0", Own())} ./play
    """));
_ = DoChores();
app.Run();

// by what others in the house reach this machine
static string Own() => NetworkInterface.GetAllNetworkInterfaces().Where(net => net is { OperationalStatus: OperationalStatus.Up, NetworkInterfaceType: not NetworkInterfaceType.Loopback })
    .SelectMany(net => net.GetIPProperties().UnicastAddresses).FirstOrDefault(one => one.Address.AddressFamily == AddressFamily.InterNetwork)?.Address.ToString() ?? "127.0.0.1";

// it may come later than its servers, or go while they begin
async Task Prepare()
{
    while (true)
        try { await database.Prepare(); return; }
        catch (NpgsqlException cause)
        {
            Console.Error.WriteLine($"The database does not answer yet: {cause.Message}");
            await Task.Delay(1000);
        }
}

void Note(Exception cause)
{
    if (cause is ImpossibleException) app.Logger.LogWarning("{What}", cause.Message);
    else app.Logger.LogError(cause, "Not answered");
}

async Task DoChores()
{
    var chores = new Chores(database, TimeProvider.System, settings["neighbours"] == "yes", Note);
    using var timer = new PeriodicTimer(TimeSpan.FromSeconds(15));
    do await chores.Do();
    while (await timer.WaitForNextTickAsync(app.Lifetime.ApplicationStopping));
}

// Of the longer kind of addresses one house has more than it could ever use up.
static string Address(HttpContext http) => http.Connection.RemoteIpAddress is { AddressFamily: AddressFamily.InterNetworkV6, IsIPv4MappedToIPv6: false } address
    ? Convert.ToHexString(address.GetAddressBytes(), 0, 8) : $"{http.Connection.RemoteIpAddress?.MapToIPv4()}";

static string Key(HttpContext http) => $"{http.Request.Headers.Authorization}" is ['B', 'e', 'a', 'r', 'e', 'r', ' ', .. var key] ? key : "";

static TokenBucketRateLimiterOptions Bucket(int tokens, TimeSpan period) =>
    new() { TokenLimit = tokens * 3, TokensPerPeriod = tokens, ReplenishmentPeriod = period, AutoReplenishment = true };
