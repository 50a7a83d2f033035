import type { InventoryText, Plain } from "../json";
import { MsgTool } from "../messageBase";

export class OneResourceRecoveryData {
  invStr: InventoryText = "";
}

/** What the player can get back from days that he missed. */
export class ResourceRecoveryData {
  exp = 0;
  t = 0; // the last check
  rrDic: Record<string, OneResourceRecoveryData> = {}; // by recovery type

  copydata(obj: Partial<Plain<ResourceRecoveryData>> | null | undefined): void {
    MsgTool.copyDataB2A_1(this, obj);
    MsgTool.copyDataObj2(OneResourceRecoveryData, this.rrDic, obj?.rrDic);
  }
}
