/*
 * Builds one scene for each kind of tip window, as scripts handed to `inGame` together with the
 * stock or level they need. A script either fills a tips record and shows it through `show`, or
 * goes through `tapCell`, which taps a real item cell and leaves the opening to the cell. Both end
 * only when another page has come to the top, so a script may go on to use the window at once.
 * Scenes that need different data change the tables or the friend list first and open the window
 * afterwards.
 */
import { findNodes, tap, tapText, uiRoot } from "../../engine";
import { OtherDataGS2C } from "../message/game/OtherDataGS2C";
import { cFriendData } from "../message/vq/friendData";
import { DC } from "../src/manager/DataCenter";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import type { ItemTipsExtra } from "../src/module/item/RewardCell";
import { VQItem } from "../src/module/item/VQItem";
import type { TipsEvent, TipsRecord } from "../src/module/Tips/catalogue";
import { WarnLayerEm } from "../src/module/Tips/DontShowWarnMgr";
import { FGUITipsManager } from "../src/module/Tips/FGUITipsManager";
import { FriendMgr } from "../src/module/VQFriend/FriendMgr";
import { type ItemKey, VQFriendshipLedgerTbl, VQSkillClientTbl } from "../src/tbl";
import { type GameOptions, inGame, settle, spoilPage, until } from "./scene";

const OWN = { isSelf: true };

async function show<Event extends TipsEvent>(
  event: Event,
  fields: Partial<TipsRecord<Event>>,
): Promise<void> {
  // The name has to be read before anything is shown: the wait below looks for a change, so a name
  // read afterwards could be the new window's own and the wait would not end. For the same reason
  // a window must not be opened over one of the same name.
  const before = FGUIManager.ins.topPageName;
  // Only the given fields are overwritten; the rest stay as `getData` gave them. Object.assign
  // returns its target, so `show` runs on that same record.
  Object.assign(FGUITipsManager.ins.getData(event), fields).show();
  await until(() => FGUIManager.ins.topPageName !== before);
  await settle();
}

/** Taps a cell of the key that stands at that height. */
async function tapCell(key: ItemKey, extra?: ItemTipsExtra, y = 300): Promise<void> {
  const before = FGUIManager.ins.topPageName;
  const cell = uiRoot.addChild(VQItem.createInstance().set({ x: 460, y, sortingOrder: 9 }));
  // The key and extra must be on the cell before the tap, since the tap itself passes neither.
  cell.setData(key, 1, extra);
  tap(cell);
  await until(() => FGUIManager.ins.topPageName !== before);
  await settle();
}

/**
 * Leaves `y` at 300; a scene that needs another height calls `tapCell` itself, as `tipsCurrency`
 * does with 1700.
 */
const tip = (key: ItemKey, extra?: ItemTipsExtra, options?: GameOptions) =>
  inGame(() => tapCell(key, extra), options);

export const TipsSelectView = inGame(() =>
  show(EventName.TIPS_SELECT_VIEW, {
    context: "是否花费[color=#B85A04]玉币x200[/color]刷新商店？",
    context_next: "今日还可刷新 3 次",
    dontShowWarnType: WarnLayerEm.DailyShop,
  }),
);
export const tipsNoticeLong = inGame(() =>
  show(EventName.TIPS_SELECT_VIEW, {
    type: 1,
    title: "守墓人留下的一封很长的信",
    context: "灯灭之前，请把门带上。石牛不咬人，只是爱挡路。<br>".repeat(14),
    btnConfirmName: "我知道了，下次一定",
  }),
);
export const TipsItemView = inGame(() =>
  show(EventName.TIPS_ITEM_VIEW, {
    context: "旅途结束，带回了这些",
    reward: [
      ["GOLD", 120],
      [304, 2],
      [401, 50],
    ],
  }),
);

export const TipsMaskView = inGame(() => FGUITipsManager.ins.tipsMask(true));

export const tipsCurrency = inGame(() => tapCell("GOLD", OWN, 1700));
/**
 * The spread makes a new extra, so `OWN`, which other scenes share, does not gain an `et`.
 */
export const VQTipsNormalView = tip(304, { ...OWN, et: 1_830_000_000 }, { stock: { 304: 12 } });
export const tipsTimedChest = tip(312, { ...OWN, et: 1_830_000_000 }, { stock: { 312: 2 } });
export const tipsPromotionBox = tip(333, OWN, { stock: { 333: 1 } });
export const tipsLockedWays = tip(641, undefined, { player: "created" });
export const tipsWays = tip(3521, undefined, { cLv: 14, chapter: 44 });
export const tipsOptions = inGame(
  async () => {
    await tapCell(324, OWN);
    const view = await until(() =>
      FGUIManager.ins.getActivePanel(UINameConst.VQTipsNormalView.uiName),
    );
    view.changeSelect(0, 2);
    view.quickSelect(2, true);
  },
  { stock: { 324: 10 } },
);
export const tipsEgg = tip(11003, OWN, { stock: { 11003: 1 } });
export const VQTipsEquipView = tip(402150);
export const tipsBestEquip = tip(410170);
export const tipsPiece = inGame(() => {
  // `toSorted` leaves the bag's own order alone. The piece with the most `affixArr2` entries comes
  // first: lengths 1, 3, 2 give the one with 3, and equals keep their bag order. The bag must hold
  // at least one piece, as `equip.cfgId` is read straight away.
  const [equip] = DC.selfVo.bagData.equipArr.toSorted(
    (a, b) => b.affixArr2.length - a.affixArr2.length,
  );
  return tapCell(equip.cfgId, { equip });
});
export const VQTipsPetView = tip(10104);
export const VQTipsBadge = tip(25);
export const VQTipsHQFragView = tip(5703);
export const VQTipsSpecialView = tip(7005);
export const tipsTitle = tip(7802);
export const tipsMedal = tip(7405);
/** In the sample tables all partners are won with one coin, so one of them is given a piece of his own. */
export const tipsPartner = inGame(async () => {
  spoilPage();
  // `until` yields the row once the table has one. The scene relies on this being the table's own
  // row, and the change has to precede the tap.
  (await until(() => VQFriendshipLedgerTbl.getCfg(3))).item = [[2535, 20]];
  await tapCell(2535);
});

export const VQTipsFragmentComposeView = inGame(
  () => show(EventName.TIPS_FRAGMENT_COMPOSE_VIEW, { id: 4542 }),
  { stock: { 4542: 200 } },
);
export const tipsTooFewFragments = inGame(
  () => show(EventName.TIPS_FRAGMENT_COMPOSE_VIEW, { id: 421 }),
  { stock: { 421: 7 } },
);
export const VQTipsFragmentComposeSelectView = inGame(
  async () => {
    await show(EventName.TIPS_FRAGMENT_COMPOSE_VIEW, { id: 422 });
    tapText("去挑选");
    await until("选择装备");
    await settle();
    // The nodes are searched once, without a retry, so the wait for the caption and the settle
    // must come first. The class is tested before `cfgId` is read, and the first match is tapped.
    tap(findNodes((node) => node instanceof VQItem && node.cfgId === 404660)[0]);
  },
  { stock: { 422: 65 } },
);

/**
 * Later sources win: the player's own data, then the username "2077", then `fields`. A nickname in
 * `fields` thus replaces the player's, while the username stays "2077" unless `fields` names
 * another.
 */
const card = (fields: Partial<OtherDataGS2C>, guildName = "") =>
  show(EventName.VQ_PLAYER_INFO, {
    playerInfo: Object.assign(
      new OtherDataGS2C().copydata(DC.selfVo),
      { username: "2077" },
      fields,
    ),
    guildName,
  });

export const VQTipsPlayerInfoView = inGame(() =>
  card({ nickname: "爱吃桂花糕的柳青", curTitle: 101 }, "长明灯探宝团"),
);
export const tipsFriend = inGame(() => {
  // The entry carries the same username that `card` gives, which is what ties the shown player to
  // the friend list. The list must be in place before the card opens.
  FriendMgr.ins.friendList = [{ ...new cFriendData(), username: "2077" }];
  return card({ nickname: "老秦" });
});
export const tipsNewPlayer = inGame(() => card({ nickname: "石敢" }), { player: "created" });

export const VQTipsSkillView = inGame(() =>
  show(EventName.VQ_SKILL_DESC_TIP, { skillId: 10101, lv: 2 }),
);
export const tipsTrait = inGame(() =>
  show(EventName.VQ_SKILL_DESC_TIP, { skillId: 19931, lv: 3, style: 1 }),
);
export const tipsLinkedSkill = inGame(async () => {
  const row = await until(() => VQSkillClientTbl.getCfg(10102));
  spoilPage();
  Object.assign(row, { desc: `${row.desc}带着{@10111|皮糙肉厚}时更久。` });
  await show(EventName.VQ_SKILL_DESC_TIP, { skillId: 10101 });
  const view = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQTipsSkillView.uiName),
  );
  // Follows the chain in order: the window opened on 10101, 10102 is the row whose text was
  // extended above, and 10111 is the target of the link added there.
  view.onLink(10102);
  view.onLink(10111);
});
