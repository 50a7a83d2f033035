/*
 * Keeps the two halves of what exploring reads about privileges, and marks chapter boxes as
 * collected, all of it driven by the server's messages. `init` hooks up three handlers: two of
 * them each replace one half of `privilegeData`, the third marks a box and hands on the inventory
 * that came with it. The `privilegeData` object itself stays the same for the whole run.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, type PrivilegeSwitches } from "../../../message/commands";
import { MsgTool } from "../../../message/messageBase";
import { ExploreChapterBox } from "../../../message/vq/VQExploreProgressMsg";
import { VQ_privilegeData } from "../../../message/vq/VQPrivilegeMsg";
import { E } from "../E";
import { EventName } from "../EventName";
import { GSMIns } from "./DC";
import { Expedition } from "./Expedition";
import type { Inventory } from "./Stock";

const COLLECTED = 1;

/** The chapters' soul-catching boxes, and the privileges that exploring reads. */
export abstract class Chapters extends Expedition {
  /** For `VQPrivilegeTbl.getValue`: what the player holds, and what he has switched on. */
  readonly privilegeData: Pick<VQ_privilegeData, "privilegeIds"> & PrivilegeSwitches = {
    privilegeIds: {},
    privilege2: {},
  };

  override init(): void {
    super.init();
    GSMIns.onRecord(VQ_privilegeData, this, this.onPrivilegeData)
      .onGranted(eCmdType.updatePrivilege, this, this.onUpdatePrivilege)
      .onGranted(eCmdType.exploreChapterBox, this, this.onExploreChapterBox);
  }

  onUpdatePrivilege({ value1: [, text] }: Granted<eCmdType.updatePrivilege>): void {
    // A text without `privilege2` leaves the present switches alone; one that has it replaces them
    // all, not key by key.
    const switches = MsgTool.getJsonData<Partial<PrivilegeSwitches>>(text)?.privilege2;
    if (switches) this.privilegeData.privilege2 = switches;
  }

  onExploreChapterBox({
    value2: [, key],
    value1: [, text],
  }: Granted<eCmdType.exploreChapterBox>): void {
    // A box without a record gets one here. It is marked before the inventory is looked at, so it
    // counts as collected even when the text holds none.
    (this.selfVo.z7z8Data.exBox[key] ??= new ExploreChapterBox()).status = COLLECTED;
    const inv = MsgTool.getJsonData<Inventory>(text);
    if (!inv) return;
    this.onInventoryData(inv);
    E.ins.event(EventName.VQ_EXPLORE_BOX_DATA_CHANGE);
  }

  private onPrivilegeData({ privilegeIds }: VQ_privilegeData): void {
    this.privilegeData.privilegeIds = { ...privilegeIds };
    E.ins.event(EventName.PRIVILEGES_CHANGED);
  }
}
