import { timer } from "../../../../../engine/core";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { type FUIBase, UINameConst } from "../../../manager/FGUI";
import type { UIInfo } from "../../../manager/FGUI/UIInfo";
import { guildViews } from "../../../manager/FGUI/views/guild";
import { guildTrialViews } from "../../../manager/FGUI/views/guildTrial";
import { guildWorldViews } from "../../../manager/FGUI/views/guildWorld";
import { FloatEffect } from "../../floatText/FloatEffect";
import { VQGuildMgr } from "../VQGuildMgr";

const { VQGuildListView, VQGuildPreviewView, VQCreateGuildView, VQGuildLogoView } = UINameConst;
const FOR_OUTSIDERS: readonly UIInfo[] = [
  VQGuildListView,
  VQGuildPreviewView,
  VQCreateGuildView,
  VQGuildLogoView,
];

/** What nobody has a use for who belongs to no guild, the details and announcements too. */
export const membersWindows = (): UIInfo[] =>
  Object.values<UIInfo>({ ...guildViews, ...guildTrialViews, ...guildWorldViews }).filter(
    (view) => !FOR_OUTSIDERS.includes(view),
  );

/** For `onEnable`: the window goes as soon as the player belongs to no guild of that level, or at once. */
export function closeWithoutGuild(view: FUIBase, leastLevel = 0): void {
  E.ins.on(EventName.VQ_QUIT_GUILD, view, (username: string) => {
    if (username === DC.selfVo.username) view.close();
  });
  const { inGuild, selfGuildInfo } = VQGuildMgr.ins;
  if (inGuild && (selfGuildInfo?.fLv ?? 0) >= leastLevel) return;
  FloatEffect.upItems(inGuild ? `探宝团${leastLevel}级开启` : "请先加入探宝团");
  timer.callLater(view, () => view.close());
}
