/*
 * Shows the pages of the guild's yard: gifts, mutual help and its shop, tasks, donations and the
 * guild master. showing carries them all: it waits until the player is in the guild, opens the
 * page with its args, waits for the panel and then runs an optional last step. The number among
 * the args picks a tab on pages that have several. Some scenes act through the managers first, as
 * bargain does, so that the page has something to tell.
 */
import { tap, tapText } from "../../engine";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import type { UIInfo } from "../src/manager/FGUI/UIInfo";
import { VQGuildMgr } from "../src/module/VQGuild/VQGuildMgr";
import { VQGuildHelpMgr } from "../src/module/VQGuildHelp/VQGuildHelpMgr";
import { goodsOfDay } from "../src/module/VQGuildHelp/rules";
import { VQGuildGiftMgr } from "../src/module/VQGuildGift/VQGuildGiftMgr";
import { VQGuildMasterTbl } from "../src/tbl";
import { ServerTime } from "../src/utils/ServerTime";
import { film, inGame, play, until } from "./scene";

const MEMBER = { cLv: 12, shipGrade: 40, inGuild: true, stock: { 331: 3, 232: 900, GOLD: 900 } };

/**
 * args is a function and runs only after the guild has been entered, just before the page opens.
 * It can therefore also prepare data, as the log scene does.
 */
const showing = (view: UIInfo, args?: () => unknown, then = async () => {}) =>
  inGame(async () => {
    await until(() => VQGuildMgr.ins.inGuild);
    FGUIManager.ins.createOrOpenPanel2(view, { args: args?.() });
    await until(() => FGUIManager.ins.getActivePanel(view.uiName));
    await play(1200);
    await then();
  }, MEMBER);

const views = UINameConst;

export const VQGuildGiftMainView = showing(views.VQGuildGiftMainView, undefined, async () => {
  // MEMBER's stock holds three of 331, so there is one to send.
  VQGuildGiftMgr.ins.sendLuckyBag(331);
  await play(900);
});
export const VQGuildSouvenirView = showing(
  views.VQGuildGiftMainView,
  () => 0,
  async () => {
    tapText("一键领取");
    await film(8, 90);
  },
);
export const VQGuildSpoilView = showing(views.VQGuildGiftMainView, () => 1);
export const VQGuildGiftProbView = showing(views.VQGuildGiftProbView, () => 5);
export const VQMyLuckyBagView = showing(views.VQMyLuckyBagView);

const bargain = async () => {
  const { fLv = 1 } = VQGuildMgr.ins.selfGuildInfo ?? {};
  // The goods depend on the guild's level and the server's time, so the id is looked up and not
  // fixed. Without guild info the level counts as 1.
  VQGuildHelpMgr.ins.guildPDDHelp(goodsOfDay(fLv, ServerTime.serverTime)[0].id);
  await play(900);
};
export const VQGuildHelpMainView = showing(views.VQGuildHelpMainView, undefined, bargain);
export const VQGuildHelpView = showing(views.VQGuildHelpMainView, () => 0);
export const VQGuildHelpLogView = showing(views.VQGuildHelpMainView, () => {
  const { ins } = VQGuildHelpMgr;
  const helpers = (VQGuildMgr.ins.guildAllMemberInfo ?? []).map(({ username }) => username);
  // Up to two help entries for each of three types, six in all, replace the list before the page
  // opens. The texts go by position and not by type: type 3 stands at place 1 and gets "10011".
  ins.doneList = [1, 3, 2].flatMap((type, at) =>
    ins.guildHelpList.slice(0, 2).map((one) => ({
      ...one,
      type,
      str: ["4", "10011", ""][at],
      useList: helpers.slice(0, 5),
      z7z8Arr: [6, 5, 4, 4, 3],
    })),
  );
  // The tab to open, handed on as the page's args once the list is filled.
  return 1;
});
export const VQGuildHelpShopMainView = showing(views.VQGuildHelpShopMainView);
export const guildBargain = showing(views.VQGuildHelpShopMainView, undefined, async () => {
  await bargain();
  const own = VQGuildHelpMgr.ins.bargain;
  const mates = VQGuildMgr.ins.guildAllMemberInfo?.slice(0, 4) ?? [];
  // Four mates cut 3, 4, 5 and 6, together 18. Without a bargain of his own nothing is added,
  // which is why bargain has to run first.
  own?.cutList.push(...mates.map((mate, at) => ({ ...mate, cutPrice: 3 + at, time: 0 })));
  // The cuts went straight into the list, so the open shop learns of them only through this event.
  E.ins.event(EventName.VQ_GUILD_PDD_SHOP_CUT_REFRESH);
  await play(300);
});

export const VQGuildTaskMainView = showing(views.VQGuildTaskMainView);
export const VQGuildTaskView = showing(views.VQGuildTaskMainView, () => 0);
export const VQGuildIntegralView = showing(views.VQGuildTaskMainView, () => 1);
export const VQGuildDonateView = showing(views.VQGuildDonateView, undefined, async () => {
  const { ui } = await until(() => FGUIManager.ins.getActivePanel(views.VQGuildDonateView.uiName));
  tap(ui.m_diamond.m_btn);
  await play(1500);
  // The reward for the donation opens over the page; closing it brings the changed page back into
  // view.
  FGUIManager.ins.closePanel(views.VQGetRewardView.uiName);
  await play(900);
});
export const VQGuildDonorsView = showing(views.VQGuildDonorsView);

export const VQGuildMasterView = showing(views.VQGuildMasterView, undefined, async () => {
  const { ui } = await until(() => FGUIManager.ins.getActivePanel(views.VQGuildMasterView.uiName));
  tap(ui.m_btn_lvup);
  await play(1500);
});
export const VQGuildMasterPropView = showing(views.VQGuildMasterPropView);
export const VQTipsMasterSkillView = showing(views.VQTipsMasterSkillView, () => {
  // Takes the first row of the table, so the scene does not hang on a certain id.
  const [cfg] = VQGuildMasterTbl.getAllCfg();
  return { id: cfg.id, step: cfg.step, cfg, lv: 2 };
});
