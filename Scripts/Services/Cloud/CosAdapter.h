#pragma once
#include "Scripts/Framework/Singleton.h"
#include "Scripts/Services/Cloud/CosArgs.h"

namespace K_SDK {

/// The body of a request for a credential: what is to be done, and for which place, enciphered.
struct COSPostData {
    enum class Type { get, put };
    std::string action, credential;

    /// "vella/data/ACCOUNT".
    static std::string GetAccessPath(const CosArgs& args);
    static std::string GetCosBytes(int64_t seconds, const CosArgs& args);
    static std::string PutCosBytes(int64_t seconds, const CosArgs& args);

    DESCRIBE(COSPostData, Engine::Plain, action, credential)
};
DESCRIBE_ENUM(COSPostData::Type, get, put)

/// Leave to use one place of the storage for a short time, completed by what the phone must know to do it.
struct CosTempToken {
    std::string secretid, secretkey, token, region = "ap-chengdu", bucket;
    std::string cosPath;
    int32_t expire_time = 0, start_time = 0;
    std::string savePathDir, savedFileName, updateFilePath, userID;
    /// The answer, when it could not be read.
    std::string otherStr;
    std::string err_msg;
    int32_t err_code = 0;

    DESCRIBE(CosTempToken, Engine::Plain, secretid, secretkey, token, region, bucket, cosPath, expire_time,
             start_time, savePathDir, savedFileName, updateFilePath, userID, otherStr, err_msg, err_code)
};

/// The way to the cloud storage, one request at a time: looks for an object, downloads or uploads it. The
/// phone does the transfer; a progress dialog covers the game meanwhile.
class CosAdapter : public MonoSingleton<CosAdapter> {
public:
    static constexpr std::string_view PathInHierarchy = "K_SDK/CosAdapter";
    static constexpr const char* javaClass = "com.kestrum.tencent.qcloud.CosSDK";
    using Callback = Delegate<const CosResult&>;

    /// Whether there is a save.
    void HeadData(const CosArgs& args, Callback callBack);
    /// Downloads the save and offers it to SaveExchange.
    void GetData(const CosArgs& args, Callback callBack);
    /// Packs the folders and uploads them.
    void PutData(const CosArgs& args, Callback callBack);

    static bool CheckArgs(const CosArgs& args);
    static void ShowProgressDialog(const std::string& title = "提示",
                                   const std::string& message = "同步存档中...");
    static void HideProgressDialog();

private:
    enum Kind { Head, Get, Put };
    void Created() override;
    /// Keeps the request and fetches its credential; for none the player has an answer already.
    void Begin(Kind kind, const CosArgs& args, Callback callBack, Delegate<const std::string&> onCredential);
    void GetToken(COSPostData::Type action, Delegate<const std::string&> onCredential);
    void Complete(CosTempToken& token) const;
    void Answer(Kind kind, CosResult::Type type, const std::string& text);

    void NativeCallHeadData(const std::string& success);
    void NativeCallGetData(const std::string& success);
    void NativeCallPutData(const std::string& success);

    /// Who waits, for each kind of request.
    Callback actions[3];
    CosArgs args;
};

}  // namespace K_SDK
