import { RoleInfoCtrlType } from "../message/enums/login";

export class AccountC2LG {
  useracc = "";
  pwd = "";
  channelID = 0;
  deviceID = "";
  token = "";
  version = "";
  platform = "";
}

/** An order, as the platform's payment takes it. */
export class PayVo {
  itemID = 0;
  itemName = "";
  /** In fen. */
  amount = 0;
  areaID = 0;
  svrID = 0;
  svrName = "";
  channelId = 0;
  /** The role's id, name and level. */
  userId = "";
  userName = "";
  userLvl = 0;
  accountId = "";
  otherExt = "";
  /** The kind of outside payment provider. */
  payExt = "";
  /** The game's own order. */
  payForm = "";

  get JsonStr(): string {
    return JSON.stringify(this);
  }
}

/** What the platform is told about a role. */
export class RoleInfo {
  dataType = RoleInfoCtrlType.selectServer;
  roleID = "";
  roleName = "";
  roleLevel = "";
  zoneId = 1;
  zoneName = "";
  /** When the role was created, and when it last levelled up. */
  roleCTime = "";
  roleLevelMTime = "";
}

export class DeviceInfo {
  net_type = "";
  device_type = "web";
  ip = "";
  os_version = "";
  os_type = "H5";
  ram = "";
  channel = "";
  imei = "";
  android_id = "";
}

/** The platforms' names in collected data. */
export enum Platform_s {
  ADR = "ADR",
  IOS = "IOS",
  H5 = "H5",
  IOS_YY = "IOS_YY",
}

/** Collected data: what a channel notes about the user, and about one event. */
export type UserValue = Record<string, string | number>;
export type Param_data = Record<string, string | number>;
