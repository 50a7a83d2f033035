/*
 * Sets the reminder dots for the six-harmony box. The listed triggers are a change in item counts,
 * in the box's state or in guild membership; realRefresh then weighs the keys held against the
 * keyholes still shut and gives two dots the same answer.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQGuildRuinSettingTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { isBoxOpen, keyholeCount, openedKeyholes } from "./rules";

/** Lit while he has the keys to open a box to the end. */
export class VQGuildLiuHeRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly triggers = [
    EventName.CHANGEITEM_COUNT,
    EventName.VQ_GUILD_LIU_HE_DATA_CHANGED,
    EventName.VQ_QUIT_GUILD,
  ];

  override realRefresh(): void {
    const box = DC.selfVo.z7z8Data.gtArr;
    const key = VQGuildRuinSettingTbl.getValue("trap_key") ?? 0;
    // With six keyholes, a new box needs 6 keys, and an open one with two keyholes done needs 4.
    const need = keyholeCount() - (isBoxOpen(box) ? openedKeyholes(box) : 0);
    const isDue = VQGuildMgr.ins.inGuild && DC.getItemCostNum(key) >= need;
    this.setCount(VQReddotConst.openBox, isDue);
    this.setCount(VQReddotConst.guildRuinHuntLiuhe, isDue);
  }
}
