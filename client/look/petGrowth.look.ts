/*
 * Stages how pets grow: merging, exchange, partners, equipment and talents. Nearly all scenes
 * start with the same well-stocked player, `RICH`, and enter either through the bag with `inBag`
 * or on a tab of one pet with `onPage`. From there `follow` taps captions in order and `opened`
 * waits for a view and hands it back typed, so that its cells can be tapped. The talent scenes add
 * a tree that is fed to the client as if it were a message.
 */
import { findNodes, tap, tapText } from "../../engine";
import { OneFLData } from "../message/vq/VQPartnerMsg";
import { InventoryAddGS2C } from "../message/game/Inventory";
import { DC } from "../src/manager/DataCenter";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../src/manager/FGUI";
import { FGUITipsManager } from "../src/module/Tips/FGUITipsManager";
import { PetMgr } from "../src/module/VQPet/PetMgr";
import { PetDescTab } from "../src/module/VQPetDesc/PetDescTab";
import { freshTalent } from "../src/module/VQPetTalent/rules";
import { VQPetTbl } from "../src/tbl";
import { film, holdTime, inGame, play, settle, until, viewScene } from "./scene";

/**
 * Ids of kinds, not of single pets; `petOf` finds the pet that the player owns.
 */
const [FOX, WOLF, SCORPION] = [10304, 10153, 20203];
/**
 * Five pets of kind 10104 serve as material. `FOX` and `SCORPION` are not in this list, so the
 * scenes that use them rely on the player already having them.
 */
const RICH = {
  cLv: 20,
  stock: { 504: 2000, 505: 60 },
  pets: [WOLF, 10104, 10104, 10104, 10104, 10104, 10204, 30304, 10107, 20102, 20102, 20302],
  petEquip: [503340, 503550, 503660, 501310, 501310, 502451],
};

/**
 * Gives the first pet of its kind. The `!` hides a miss, which would only show when a caller reads
 * `id`.
 */
const petOf = (cfgId: number) => PetMgr.getAllPets().find((pet) => pet.cfgId === cfgId)!;

async function opened<V extends FUIBase>({ uiName }: UIInfo<V>): Promise<V> {
  const view = await until(() => FGUIManager.ins.getActivePanel(uiName));
  await play(600);
  return view;
}

/** Taps these words one after the other. */
async function follow(...words: string[]): Promise<void> {
  // Each word is waited for and the page settles before the tap, as a caption can be there while
  // its page is still moving.
  for (const word of words) {
    await until(word);
    await settle();
    tapText(word);
    await play(600);
  }
}

/**
 * The pet is looked up inside the script, since there are no pets before the game has started.
 */
const onPage = (cfgId: number, tab: PetDescTab, script: () => unknown = () => {}) =>
  inGame(async () => {
    PetMgr.openPetDescView(petOf(cfgId).id, tab, PetMgr.getAllPets());
    await opened(UINameConst.VQPetDescMainView);
    await script();
  }, RICH);

const inBag = (script: () => unknown) =>
  inGame(async () => {
    await follow("灵兽");
    await script();
  }, RICH);

/** The tree is the client's own: good for looking, not for asking the server. */
const withTalents = (frontTalentLv: number, way: number, script: () => unknown = () => {}) =>
  onPage(WOLF, PetDescTab.Talent, async () => {
    // Builds what counts as already spent on the tree: 180 of item 504 and one pet of kind 10104.
    const inv = new InventoryAddGS2C();
    inv.addItem(504, 180);
    inv.deputyArr.push(petOf(10104));
    // A `way` of 0 leaves the tree at its fork; 1011, for example, sets that way with stage 2 and
    // level 4.
    const learned = way ? { selectTalent: way, talentStage: 2, talentLv: 4 } : {};
    // Later sources win in `Object.assign`, so the chosen values replace those of the fresh tree.
    PetMgr.inst.onPetTalentDataMsg(
      Object.assign(freshTalent(VQPetTbl.getCfg(WOLF)!), { frontTalentLv, inv: [inv] }, learned),
    );
    await play(300);
    await script();
  });

export const VQPetConflateView = inBag(() => follow("合成"));
export const petComposeChosen = inBag(async () => {
  await follow("合成");
  // The bag holds several pets, so the first cell is tapped and not a caption.
  tap((await opened(UINameConst.VQPetConflateView)).ui.m_list_use.cells[0]);
  await follow("快速放入", "通用材料");
});
export const petComposeQuick = inBag(async () => {
  await follow("合成", "一键合成");
  await opened(UINameConst.PetConflateShow);
});
export const VQPetDescConflateView = onPage(SCORPION, PetDescTab.Conflate, () =>
  follow("快速放入"),
);
export const PetConflateShow = onPage(SCORPION, PetDescTab.Conflate, async () => {
  await follow("快速放入");
  // Time is held before the tap, so that the film begins with the first moment of the merging and
  // misses nothing.
  holdTime();
  // Other nodes may bear the same name on hidden pages, hence the test for `isShowing`.
  tap(findNodes((node) => node.name === "left" && node.isShowing)[0]);
  await film(8, 170);
  await opened(UINameConst.PetConflateShow);
});

/**
 * Stops with one pet picked but not confirmed. `VQPetExchangeSelectView` shows just this, and
 * `VQPetExchangeView` goes on to confirm.
 */
async function pickForExchange(): Promise<void> {
  await follow("置换", "选择灵兽");
  const { cells } = (await opened(UINameConst.VQPetExchangeSelectView)).ui.m_list;
  tap(cells[0]);
}
export const VQPetExchangeSelectView = inBag(pickForExchange);
export const VQPetExchangeView = inBag(async () => {
  await pickForExchange();
  await follow("确定");
});

export const VQPetSelectView = viewScene("VQPetSelectView", "11003", { stock: { 11003: 1 } });
export const VQTipsPetSelectView = inGame(async () => {
  // `Object.assign` returns the record that it has filled, so `show` is called on the manager's
  // own data.
  Object.assign(FGUITipsManager.ins.getData(EventName.PET_SELECT_TIP), {
    targetPet: petOf(FOX),
  }).show();
  await opened(UINameConst.VQTipsPetSelectView);
  await play(1000);
}, RICH);
export const VQPetSelectFriendView = onPage(FOX, PetDescTab.Level, async () => {
  // The stars fall as the ids rise: partner 1 has 3, 2 has 2, 3 has 1 and 4 has 0.
  for (const cfgId of [1, 2, 3, 4])
    DC.selfVo.flData.dic[cfgId] = OneFLData.with({ cfgId, star: 4 - cfgId });
  // Partner 1 is with the pet on show and partner 2 with another pet, while 3 and 4 are free, so
  // the list has all three cases.
  DC.deputyDic[petOf(FOX).id].fIdArr = [1];
  DC.deputyDic[petOf(SCORPION).id].fIdArr = [2];
  await follow("结伴");
  await opened(UINameConst.VQPetSelectFriendView);
});

export const VQPetDescEquipView = onPage(FOX, PetDescTab.Equip, () => follow("一键穿戴"));
export const VQPetEquipCompareView = onPage(FOX, PetDescTab.Equip, async () => {
  await follow("一键穿戴");
  tap(findNodes((node) => node.name === "BagPiece" && node.isShowing)[0]);
  await opened(UINameConst.VQPetEquipCompareView);
});
export const VQPetEquipDecomposeView = onPage(FOX, PetDescTab.Equip, async () => {
  await follow("分解");
  const { ui } = await opened(UINameConst.VQPetEquipDecomposeView);
  // `slice` also copes with a list of fewer than three cells.
  for (const cell of ui.m_list.cells.slice(0, 3)) tap(cell);
  await play(600);
});
export const VQPetSuperWeaponView = onPage(FOX, PetDescTab.Equip, () => follow("超武", "打造"));

/**
 * The same caption three times means three steps of learning, each tapped only after the page has
 * settled again.
 */
export const VQPetTalentView = onPage(WOLF, PetDescTab.Talent, () =>
  follow("领悟", "领悟", "领悟"),
);
export const petTalentFork = withTalents(11, 0);
export const petTalentChoice = withTalents(11, 0, () => follow("点击光圈，选择化形之路"));
export const petTalentWay = withTalents(11, 1011);
export const TalentChangeView = withTalents(11, 1011, () => follow("换路"));
export const PetTalentPropView = withTalents(11, 1011, () => follow("总览"));
export const VQPetTalentRevertView = withTalents(11, 1011, () => follow("重置"));
export const VQPetTalentActiveView = withTalents(11, 1012, async () => {
  holdTime();
  // Both marks must be set before the message below, which sends the same talents once more and so
  // sets off the transition for this pet.
  Object.assign(PetMgr.inst, { showTransition: true, transitionPetId: petOf(WOLF).id });
  PetMgr.inst.onPetTalentDataMsg(PetMgr.getPetTalentData(WOLF)!);
  await film(8, 200);
  await opened(UINameConst.VQPetTalentActiveView);
  await play(600);
});
export const VQPetTalentActiveEffectView = withTalents(11, 1011, async () => {
  // Opens the view directly, without the transition that `VQPetTalentActiveView` films, as only
  // the trial behind it matters here.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetTalentActiveView, { args: petOf(WOLF) });
  await follow("演练");
  await opened(UINameConst.VQPetTalentActiveEffectView);
});
