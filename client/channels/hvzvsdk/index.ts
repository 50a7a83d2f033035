export { ZVSDKUtils } from "../ZVSDKUtils";
export { HVZvSDK } from "./HVZvSDK";
export { ZVSDKDefine, type ZVSDKResult } from "../../message/ZVSDKDefine";
