using System.Net;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>
/// A player's files. An upload replaces its file only when it is finalised. Whoever knows the secret in a transfer's address may use it. Only an upload's
/// secret is stored as a hash: that of a download is told again with each list of the files.
/// </summary>
static class FileOperations
{
    public const string TransferPath = "/Transfer/";

    public static string Transfer(Database database, HttpMethod method, Uri address, string content)
    {
        string secret = address.AbsolutePath[TransferPath.Length..];
        if (method == HttpMethod.Put && database.Run("UPDATE files SET pending = $2 WHERE upload = $1", Sessions.Hash(secret), content) > 0) return "";
        if (method == HttpMethod.Get && database.Text("SELECT content FROM files WHERE download = $1", secret) is { } stored) return stored;
        throw new Refusal(PlayFabErrorCode.InvalidAPIEndpoint, "There is no such file", HttpStatusCode.NotFound);
    }

    [Operation("File")]
    static JsonNode? GetFiles(Request request) => PlayFabJson.Write(new GetFilesResult
    {
        Metadata = request.Database.Rows(
            row => new GetFilesResult.StoredFile(row.GetString(0), AddressOf(request, row.GetString(1))),
            "SELECT name, download FROM files WHERE player = $1 AND content IS NOT NULL", request.Player.Stored.Id).ToDictionary(file => file.FileName),
    });

    [Operation("File")]
    static JsonNode? InitiateFileUploads(Request request) => PlayFabJson.Write(new InitiateFileUploadsResult
    {
        UploadDetails = request.Body.Names("FileNames").ConvertAll(name =>
        {
            string secret = Sessions.NewSecret();
            request.Database.Run(
                "INSERT INTO files (player, name, upload) VALUES ($1, $2, $3) ON CONFLICT DO UPDATE SET upload = $3, pending = NULL",
                request.Player.Stored.Id, name, Sessions.Hash(secret));
            return new InitiateFileUploadsResult.Upload(name, AddressOf(request, secret));
        }),
    });

    [Operation("File")]
    static void AbortFileUploads(Request request)
    {
        foreach (string name in request.Body.Names("FileNames"))
            request.Database.Run("UPDATE files SET upload = NULL, pending = NULL WHERE player = $1 AND name = $2", request.PlayerId, name);
    }

    [Operation("File")]
    static void FinalizeFileUploads(Request request)
    {
        // A file without an open upload was finalised before: the request is a repeated one.
        const string Finalise = """
            UPDATE files SET content = coalesce(pending, content), download = $3, upload = NULL, pending = NULL
            WHERE player = $1 AND name = $2 AND (pending IS NOT NULL OR upload IS NULL AND content IS NOT NULL)
            """;
        foreach (string name in request.Body.Names("FileNames"))
            if (request.Database.Run(Finalise, request.PlayerId, name, Sessions.NewSecret()) == 0) throw new Refusal($"{name} has not been uploaded");
    }

    static string AddressOf(Request request, string secret) => new Uri(request.Address, TransferPath + secret).ToString();
}
