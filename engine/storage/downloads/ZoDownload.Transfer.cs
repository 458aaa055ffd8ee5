/*
 * Carries one download from the queue to its staged file. The service runs StartAndWait, which
 * waits for an earlier download of the same file, takes a file that is already staged or else
 * repeats transfers until one succeeds or no retry is left. Each attempt has its own ZoHttpRequest
 * in _downloader, from which progress, status and error are read. Finish stages the result and
 * calls the callback. Cancel can come at any point, and _isUnwanted keeps it from being followed
 * by another attempt.
 */
using System.Globalization;
using System.Net;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

public sealed partial class ZoDownload
{
    /// <summary>Whether the download was cancelled, possibly between two attempts, when there is no transfer to stop.</summary>
    private bool _isUnwanted;

    /// <summary>Ends the download, whether it is waiting in the queue or being transferred.</summary>
    public void Cancel(string? reason)
    {
        // The flag is needed besides CancelAsync, which changes nothing on a transfer that has
        // just failed: without it the loop would start the next attempt.
        _isUnwanted = true;
        ZoDownloadService.Instance.DequeueDownload(this);
        // Once a request exists, StartAndWait reaches Finish and calls the callback there, so
        // calling it here too would report the download twice.
        if (_downloader is not null)
        {
            _downloader.CancelAsync(reason);
            return;
        }
        // Nothing was started, so this request exists only to carry the cancelled state and the
        // reason for WasCancelled and GetErrorMessage.
        Setup().CancelAsync(reason);
        OnDownloadComplete?.Invoke(this);
    }

    /// <summary>Performs the download. Only the service calls this.</summary>
    internal IEnumerator<ZoYieldInstruction> StartAndWait()
    {
        while (!_isUnwanted && ZoDownloadService.Instance.IsTakingTheSameFileBefore(this))
            yield return ZoYield.Continue;
        if (_isUnwanted)
            yield break; // the callback was already called

        if (!TryTakeStagedFile())
        {
            bool isRepeated;
            do
            {
                // Must be read before Attempts grows. With RetriesBeforeFallback at 2, the second
                // attempt uses the main server, but UseFallback is already true once it is
                // counted.
                bool isFromFallback = UseFallback;
                var transfer = StartTransfer();
                // Waiting for the end of IsBusy wouldn't do: a cancelled transfer may still have
                // the file open, which the next steps move or write.
                while (!transfer.HasLetGo)
                    yield return ZoYield.Continue;
                Attempts++;
                // The order matters: ShouldRetry may change RetriesBeforeFallback and TryRepeat
                // logs a retry, so both run only after a real failure.
                isRepeated = IsError && !_isUnwanted && ShouldRetry(isFromFallback) && TryRepeat();
            }
            while (isRepeated);
        }
        Finish();
    }

    /// <summary>
    /// A request can end only once, so each attempt needs a new one, with progress starting at 0
    /// again.
    /// </summary>
    private ZoHttpRequest Setup()
    {
        _progress = 0;
        _expectedSize = 0;
        var transfer = _downloader = new ZoHttpRequest();
        // Runs on the transfer's thread while the main thread reads the values, hence the volatile
        // writes. Without an announced size the progress stays at 0 until success.
        transfer.OnDownLoadProgress = (_, received, total) =>
        {
            Volatile.Write(ref _expectedSize, total);
            if (total > 0)
                Volatile.Write(ref _progress, Math.Clamp((float)received / total, 0, 1));
        };
        transfer.OnDownLoadCompleted = (_, result, _, _) =>
        {
            if (result == ZoHttpRequestResult.Success)
                Volatile.Write(ref _progress, 1);
        };
        return transfer;
    }

    /// <summary>A file at the staging path is the finished download, whatever the server has by now.</summary>
    private bool TryTakeStagedFile()
    {
        try
        {
            if (!ZoFileUtils.FileExists(StagingPath))
                return false;
            long size = ZoFileUtils.FileSize(StagedPath);
            // No progress callback comes for a file that is already there, so the size is set by
            // hand.
            Setup().CreateFakeSuccessResponse(size);
            (_progress, _expectedSize) = (1, size);
        }
        catch (Exception failure)
        {
            // The result is still true: an address that yields no path would fail in a transfer
            // too, so the error goes straight to Finish.
            Setup().Fail(failure);
        }
        return true;
    }

    private ZoHttpRequest StartTransfer()
    {
        var transfer = Setup();
        try
        {
            transfer.DownloadFileAsync(Url, DestinationPath);
        }
        catch (Exception failure)
        {
            // The failure is stored in the request, which then counts as finished, so the waiting
            // loop above handles it like a failed transfer.
            transfer.Fail(failure);
        }
        return transfer;
    }

    /// <summary>
    /// Errors that another attempt on the same server can't fix lead to the fallback server at once, unless it was the source of
    /// the error.
    /// </summary>
    private bool ShouldRetry(bool isFromFallback)
    {
        bool isHard = GetWebExceptionStatus() is WebExceptionStatus.ConnectFailure or WebExceptionStatus.TrustFailure
            || GetHttpStatusCode() is HttpStatusCode.Forbidden or HttpStatusCode.NotFound;
        if (!isHard)
            return true;
        if (_fallbackUrl is null || isFromFallback)
            return false;
        // Lowers the threshold so that the next Url uses the fallback: after 1 attempt with a
        // threshold of 3 it becomes 1, and 1 >= 1 holds. Retries still limits the total.
        RetriesBeforeFallback = Math.Min(RetriesBeforeFallback, Attempts);
        return true;
    }

    private bool TryRepeat()
    {
        ZoDebug.LogProd("ZoDownload: Download attempt failed. " + DescribeError());
        // With Retries at 2, attempts 1 and 2 are repeated and the third is the last.
        if (Retries < Attempts)
            return false;
        string server = UseFallback ? " (Using FALLBACK URL:" + _fallbackUrl + ")  " : "";
        ZoDebug.LogProd(string.Create(CultureInfo.InvariantCulture, $"Attempting to retry the download for : {Url}{server} (Attempt {Attempts} of {Retries})"));
        return true;
    }

    private void Finish()
    {
        // Staging comes before the callback because it can still turn a success into an error.
        if (IsError)
        {
            string attempts = WasCancelled ? "" : " Attempts: " + Attempts.ToString(CultureInfo.InvariantCulture);
            ZoDebug.LogProd("ZoDownload: Download failed " + attempts + DescribeError(withStatus: !WasCancelled));
        }
        else
        {
            Stage();
        }
        try
        {
            OnDownloadComplete?.Invoke(this);
        }
        catch (Exception failure)
        {
            ZoDebug.LogException(failure); // the service continues with the next download
        }
    }

    private void Stage()
    {
        try
        {
            // A file that is already staged is kept, which is also the normal case after
            // TryTakeStagedFile.
            if (!ZoFileUtils.FileExists(StagingPath))
            {
                ZoFileUtils.EnsureFolderPathExistsForFile(StagingPath);
                ZoFileUtils.MoveFile(DestinationPath, StagedPath);
                ArrivingFile.Forget(DestinationPath);
            }
            ZoDebug.LogProd("ZoDownload: Download succeeded. Staged to: " + StagedPath + " <= (" + Url);
        }
        catch (Exception failure)
        {
            ZoDebug.LogError("ZoDownload: Staging failed when moving file: " + DestinationPath + " => " + StagedPath + " <= (Source:" + Url);
            if (!ZoFileUtils.FileExists(DestinationPath))
                ZoDebug.LogError("Downloaded file does not exist");
            if (ZoFileUtils.FileExists(StagingPath))
                ZoDebug.LogError("File already exists at staging location");
            ZoDebug.LogException(failure);
            // Makes IsError true for the callback, although the transfer itself succeeded. A
            // request exists here, because both ways to Finish call Setup.
            _downloader!.DlException = failure;
        }
    }

    private string DescribeError(bool withStatus = true)
    {
        string text = "";
        if (withStatus && GetHttpStatusCode() is not 0 and var status)
            text += string.Create(CultureInfo.InvariantCulture, $"  HttpStatusCode = {(int)status}");
        if (withStatus && GetWebExceptionStatus() is not 0 and var transport)
            text += "  WebExceptionStatus: " + transport;
        return text + "   Error = " + GetErrorMessage() + "   Url = " + Url;
    }
}
