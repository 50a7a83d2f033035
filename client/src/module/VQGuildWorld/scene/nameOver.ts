/*
 * Looks the member up by user name and hangs a label with his nickname and title over the box; a
 * name without a member record leaves the box untouched.
 */
import type { DisplayNode } from "../../../../../engine";
import { VQGuildArmyName } from "../../../../res/ui/VQGuildWorld";
import { VQHeadTitleTbl } from "../../../tbl";
import { VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";

/** A member's name and title over his figure or his cart. */
export function nameOver(box: DisplayNode, userName: string, height: number): void {
  const member = VQGuildSLGDataMgr.ins.getGuildUnionUserData(userName);
  if (!member) return;
  const label = box.addChild(VQGuildArmyName.create());
  label.m_name.text = member.nickname;
  VQHeadTitleTbl.setTitle(label.m_title, member.curTitle);
  // Half the width to the left centres it on the box's origin: 120 wide at height 200 lands at
  // (-60, -200).
  label.setXY(-label.width / 2, -height);
}
