/** What a guild's settings hold, by the position of the player. */
import type { SignKey } from "../../../../../art/things";
import { eUnionJob } from "../../../../message/enums";
import { enumWindowAniType, FGUIManager, type UIInfo, UINameConst } from "../../../manager/FGUI";
import { FloatEffect } from "../../floatText/FloatEffect";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQGuildMgr } from "../VQGuildMgr";
import { confirm } from "./confirm";

/**
 * One row of the settings list. The row's tap calls run without arguments, and red is left out
 * where no red dot belongs.
 */
export interface GuildSetting {
  title: string;
  note: string;
  sign: SignKey;
  run: () => void;
  red?: string;
}

/**
 * Returns a handler and opens nothing itself, so the constants below can be built while the module
 * loads.
 */
export const openWindow = (view: UIInfo) => (): void =>
  FGUIManager.ins.createOrOpenPanel2(view, { showAni: enumWindowAniType.Scale });

const views = UINameConst;
const identity: GuildSetting = {
  title: "团名和团旗",
  note: "改了大家都会看见",
  sign: "guild",
  run: openWindow(views.VQGuildIdentityView),
};
const words: GuildSetting = {
  title: "公告和宣言",
  note: "一张贴门里，一张贴门外",
  sign: "notice",
  run: openWindow(views.VQGuildNoticeView),
};
const conditions: GuildSetting = {
  title: "加入条件",
  note: "推门就进，还是先敲门",
  sign: "gate",
  run: openWindow(views.VQGuildConditionView),
};
const applications: GuildSetting = {
  title: "申请列表",
  note: "敲门的人都在这儿",
  sign: "invitation",
  run: openWindow(views.VQGuildApplyListView),
  red: VQReddotConst.guildApply,
};
const permissions: GuildSetting = {
  title: "职位权限",
  note: "谁能做什么",
  sign: "checklist",
  run: openWindow(views.VQGuildPermissionListView),
};
const log: GuildSetting = {
  title: "团志",
  note: "谁来过，谁走了，谁请了茶",
  sign: "diary",
  run: openWindow(views.VQGuildLogView),
};
const impeachment: GuildSetting = {
  title: "申请代理团长",
  note: "团长很久没露面的时候",
  sign: "leader",
  run: openWindow(views.VQGuildMasterImpeachView),
};
/**
 * Here quit is named before its place in the module, as dissolve is below. That works because
 * function declarations are hoisted; as const arrows they would throw on loading.
 */
const quitting: GuildSetting = {
  title: "退出探宝团",
  note: "灯给你留着，门不锁",
  sign: "exit",
  run: quit,
};
const dissolving: GuildSetting = {
  title: "解散探宝团",
  note: "锅和招牌都会收起来",
  sign: "bomb",
  run: dissolve,
};

/**
 * The order in each array is the order of the rows on screen. The settings are shared objects, so
 * a change to one shows for every position that lists it. Record demands a row for each position,
 * which makes a new one fail to compile until its settings are chosen.
 */
export const settingsOf: Record<eUnionJob, readonly GuildSetting[]> = {
  [eUnionJob.president]: [
    applications,
    words,
    conditions,
    identity,
    permissions,
    log,
    quitting,
    dissolving,
  ],
  [eUnionJob.VPresident]: [
    applications,
    words,
    conditions,
    permissions,
    log,
    impeachment,
    quitting,
  ],
  [eUnionJob.elder]: [permissions, log, impeachment, quitting],
  [eUnionJob.member]: [permissions, log, impeachment, quitting],
};

/**
 * A leader with others in the guild is turned away before any question is asked. The last callback
 * repeats that check on current data, because the position or the number of members can change
 * while the question stands open.
 */
export function quit(): void {
  if (mustStay()) return FloatEffect.upItems("团长先把灯交给别人");
  confirm(
    "真的要离开探宝团吗？团里的加成会停下，砍到一半的价也不算了。一小时内不能加入别的团。",
    () => VQGuildMgr.ins.quitGuild(),
    () => VQGuildMgr.ins.inGuild && !mustStay(),
  );
}

/** A leader hands on the lamp before he goes. */
function mustStay(): boolean {
  const { selfUserData, selfGuildInfo } = VQGuildMgr.ins;
  // A president in a guild of two must stay, but one who is alone may go. Missing guild data
  // counts as 0 members and holds nobody back.
  return selfUserData?.position === eUnionJob.president && (selfGuildInfo?.count ?? 0) > 1;
}

/**
 * Goes through the same quitGuild as leaving does, and only the true tells them apart, so dropping
 * it would turn dissolving into a plain departure. The position is read again in the last
 * callback, since it may have passed to another by then.
 */
export function dissolve(): void {
  confirm(
    "解散以后，团里的一切都没了。真的要解散吗？",
    () => VQGuildMgr.ins.quitGuild(true),
    () => VQGuildMgr.ins.selfUserData?.position === eUnionJob.president,
  );
}
