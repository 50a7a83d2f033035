import type { Reply } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { CodeGS2C } from "../../../message/game/GCommonMsg";
import { FloatEffect } from "../../module/floatText/FloatEffect";
import { ErrorCodeTbl } from "../../tbl/config";
import { Blackboard } from "./Blackboard";
import { GSMIns } from "./DC";

/** "当前已满级": a button that is held down runs into it as a matter of course. */
const TOP_LEVEL = 3028;

/** Tells the player why the server has refused. */
export abstract class Errors extends Blackboard {
  override init(): void {
    super.init();
    GSMIns.onReply(eCmdType.errCode, this, this.onErrorCode);
    GSMIns.onRecord(CodeGS2C, this, ({ codeStr }: CodeGS2C) => this.showErr(codeStr));
  }

  /** Takes `value1[0]` of a failed reply: a code of the error table, or a sentence. */
  showErr(codeStr: string | number | undefined): void {
    if (Number(codeStr) !== TOP_LEVEL) showRefusal(codeStr);
  }

  onErrorCode({ value1: [codeStr] }: Pick<Reply<eCmdType.errCode>, "value1">): void {
    showRefusal(codeStr);
  }
}

function showRefusal(codeStr: string | number | undefined): void {
  const text = ErrorCodeTbl.getCfg(Number(codeStr))?.des ?? codeStr;
  if (typeof text === "string" && text !== "") FloatEffect.upItems(text);
}
