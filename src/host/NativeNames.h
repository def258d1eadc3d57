// Names of messages for `NativeEvents`
#pragma once

namespace club::native {

// ---- Requests and messages to the publisher's software ----
inline constexpr const char* CheckConsumableItems = "CheckConsumableItems";
inline constexpr const char* Do_Pay = "Do_Pay";
inline constexpr const char* Do_Pay_Special = "Do_Pay_Special";
inline constexpr const char* Do_Share = "Do_Share";
inline constexpr const char* GetProducts = "GetProducts";
inline constexpr const char* HasOrvSDK = "HasOrvSDK";
inline constexpr const char* HasPurchaseSystem = "HasPurchaseSystem";
inline constexpr const char* HasReyunSDK = "HasReyunSDK";
inline constexpr const char* Have_BI_Report = "Have_BI_Report";
inline constexpr const char* SDK_CustomPushUserOp = "SDK_CustomPushUserOp";
inline constexpr const char* SDK_Exit = "SDK_Exit";
inline constexpr const char* SDK_GetAppName = "SDK_GetAppName";
inline constexpr const char* SDK_GetAppVerCode = "SDK_GetAppVerCode";
inline constexpr const char* SDK_GetAppVerName = "SDK_GetAppVerName";
inline constexpr const char* SDK_GetChannel = "SDK_GetChannel";
inline constexpr const char* SDK_GetMetaData = "SDK_GetMetaData";
inline constexpr const char* SDK_GetProducts = "SDK_GetProducts";
inline constexpr const char* SDK_HasAccountSystem = "SDK_HasAccountSystem";
inline constexpr const char* SDK_HasAccountSystemAutoLogin = "SDK_HasAccountSystemAutoLogin";
inline constexpr const char* SDK_HaveExit = "SDK_HaveExit";
inline constexpr const char* SDK_Login = "SDK_Login";
inline constexpr const char* SDK_Logout = "SDK_Logout";
inline constexpr const char* SDK_OfferProducts = "SDK_OfferProducts";
inline constexpr const char* SDK_OpenWebView = "SDK_OpenWebView";
inline constexpr const char* SDK_Pay = "SDK_Pay";
inline constexpr const char* SDK_PelloryADReport = "SDK_PelloryADReport";
inline constexpr const char* SDK_PelloryBIReport = "SDK_PelloryBIReport";
inline constexpr const char* SDK_PushUserOp = "SDK_PushUserOp";
inline constexpr const char* SDK_PushUserOp_VM = "SDK_PushUserOp_VM";
inline constexpr const char* SDK_SharePhotoToFacebook = "SDK_SharePhotoToFacebook";
inline constexpr const char* SDK_ShowPlatform = "SDK_ShowPlatform";

// ---- Messages from the publisher's software ----
inline constexpr const char* Dist_CanShowSDKExit = "Dist_CanShowSDKExit";
inline constexpr const char* Dist_FBShareImage_OnCancel = "Dist_FBShareImage_OnCancel";
inline constexpr const char* Dist_FBShareImage_OnComplete = "Dist_FBShareImage_OnComplete";
inline constexpr const char* Dist_FBShareImage_OnFail = "Dist_FBShareImage_OnFail";
inline constexpr const char* Dist_LoginFailed = "Dist_LoginFailed";
inline constexpr const char* Dist_LoginSuccess_ORV = "Dist_LoginSuccess_ORV";
inline constexpr const char* Dist_Logout = "Dist_Logout";
inline constexpr const char* Dist_ORVSDK_Close = "Dist_ORVSDK_Close";
inline constexpr const char* Dist_PayFail = "Dist_PayFail";
inline constexpr const char* Dist_PaySuccess = "Dist_PaySuccess";
inline constexpr const char* Dist_ShowExitConfirm = "Dist_ShowExitConfirm";
inline constexpr const char* ShareSDK_CloseDialog = "ShareSDK_CloseDialog";
inline constexpr const char* ShareSDK_OnCancel = "ShareSDK_OnCancel";
inline constexpr const char* ShareSDK_OnComplete = "ShareSDK_OnComplete";

// ---- Questions to the device ----
inline constexpr const char* GetCpuCoresNum = "GetCpuCoresNum";
inline constexpr const char* GetCpuKernel = "GetCpuKernel";
inline constexpr const char* GetCpuName = "GetCpuName";
inline constexpr const char* GetCurCpuFreq = "GetCurCpuFreq";
inline constexpr const char* GetMaxCpuFreq = "GetMaxCpuFreq";
inline constexpr const char* GetMemAvail = "GetMemAvail";
inline constexpr const char* GetMemTotal = "GetMemTotal";
inline constexpr const char* GetMinCpuFreq = "GetMinCpuFreq";
inline constexpr const char* GetPhoneType = "GetPhoneType";
inline constexpr const char* GetRatio = "GetRatio";
inline constexpr const char* GetUDID = "GetUDID";
inline constexpr const char* LowMemory = "LowMemory";

// ---- Reports ----
inline constexpr const char* AdjustReport = "AdjustReport";
inline constexpr const char* BICheckPoint = "BICheckPoint";
inline constexpr const char* Complete_Tutorial = "Complete_Tutorial";
inline constexpr const char* Create_Role = "Create_Role";
inline constexpr const char* Enter_Game = "Enter_Game";
inline constexpr const char* Enter_Into_Store = "Enter_Into_Store";
inline constexpr const char* Enter_Server = "Enter_Server";
inline constexpr const char* Install_Game_Completed = "Install_Game_Completed";
inline constexpr const char* Level_Up_Report = "Level_Up_Report";
inline constexpr const char* PelloryBISendCounterCoregame = "PelloryBISendCounterCoregame";
inline constexpr const char* PelloryBISendCounterRes = "PelloryBISendCounterRes";
inline constexpr const char* PelloryBISendCounterTask = "PelloryBISendCounterTask";
inline constexpr const char* PelloryBISendCounterTaskGuide = "PelloryBISendCounterTaskGuide";
inline constexpr const char* PelloryBISendEconomy = "PelloryBISendEconomy";
inline constexpr const char* PelloryBISendMilestone = "PelloryBISendMilestone";
inline constexpr const char* Reyun_Economy = "Reyun_Economy";
inline constexpr const char* Reyun_Login = "Reyun_Login";
inline constexpr const char* Reyun_Payment = "Reyun_Payment";
inline constexpr const char* Reyun_PaymentStart = "Reyun_PaymentStart";
inline constexpr const char* Reyun_Quest = "Reyun_Quest";
inline constexpr const char* Reyun_Register = "Reyun_Register";
inline constexpr const char* SendBIReport = "SendBIReport";
inline constexpr const char* Update_Game_Check = "Update_Game_Check";
inline constexpr const char* Update_Game_Completed = "Update_Game_Completed";

// ---- Hooks for editions ----
inline constexpr const char* SetAccountServerUrl = "___EVENT__ACCOUNT_SERVER_CONFIG";
inline constexpr const char* AreSomeHomeEntriesHidden = "___EVENT__NOT_OPEN_FORBIDDEN";
inline constexpr const char* IsCommunicationViewHidden = "___EVENT__NOT_OPEN_FORBIDDEN_HK";
inline constexpr const char* AreMoreHomeEntriesHiddenInOrv = "___EVENT__NOT_OPEN_FORBIDDEN_ORV";
inline constexpr const char* ConfigLoaded = "___EVENT__POST_CONFIG";
inline constexpr const char* SetPerformanceLevel = "___EVENT__SET_PERF_LEVEL";
inline constexpr const char* IsSharingForbidden = "___EVENT__SHARE_FORBIDDEN";
inline constexpr const char* ShowServerButton = "___EVENT__SHOW_CHANGE_SERVER_BUTTON";

// ---- Events within the client ----
inline constexpr const char* ActionLayerUtilsBridge_TestDeadBallTimeScene =
    "ActionLayerUtilsBridge_TestDeadBallTimeScene";
inline constexpr const char* EnterHomeScene = "EnterHomeScene";
inline constexpr const char* ExitHomeScene = "ExitHomeScene";
inline constexpr const char* Force_Cold_Update = "Force_Cold_Update";
inline constexpr const char* SetOnBackType = "SetOnBackType";
inline constexpr const char* res_destroyAll = "res_destroyAll";

}  // namespace club::native
