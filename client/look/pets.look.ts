/*
 * Stages the pet bag, the pages of a single pet and the notices about pets. `inBag` and `inDetail`
 * start a game, open their page and tap a list of captions; an empty list leaves the page as it
 * opened. Scenes that need a certain pet name its kind in their options, as the lookup expects to
 * find it. The remaining scenes set the client's data or call a manager by hand, and do so before
 * the view opens.
 */
import { tap, tapText } from "../../engine";
import { PopupType } from "../message/enums";
import { DeputyGS2C } from "../message/game/DeputyGS2C";
import type { UI_VQPetDescLevelView } from "../res/ui/VQPetDesc";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { FGUITipsManager } from "../src/module/Tips/FGUITipsManager";
import { askToReplace } from "../src/module/VQPet/askToReplace";
import { PetMgr } from "../src/module/VQPet/PetMgr";
import { film, type GameOptions, inGame, play, settle, until } from "./scene";

/**
 * Returns the panel so that a caller can reach its cells, as `petOpening` does.
 */
async function openBag() {
  tapText("灵兽");
  const bag = await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQPetBagView.uiName));
  await play(500);
  return bag;
}

/** Taps these words one after the other. */
async function follow(words: string[]): Promise<void> {
  for (const word of words) {
    await until(word);
    await settle();
    tapText(word);
    await play(500);
  }
}

const inBag = (words: string[], options?: GameOptions) =>
  inGame(async () => {
    await openBag();
    await follow(words);
  }, options);

/**
 * `cfgId` must be a kind that the player owns. `then` runs after the last word, for steps that are
 * not taps on a caption.
 */
const inDetail = (cfgId: number, words: string[], options?: GameOptions, then = async () => {}) =>
  inGame(async () => {
    const pets = PetMgr.getAllPets();
    // The whole list goes along with the chosen id, so the page knows the pet's neighbours too.
    PetMgr.openPetDescView(pets.find((pet) => pet.cfgId === cfgId)!.id, 0, pets);
    // This caption belongs to the page, so once it is there the words can be looked for.
    await until("消耗");
    await follow(words);
    await then();
  }, options);

export const VQPetBagView = inBag([]);
export const petBagInBattle = inBag(["站位"]);
/**
 * A player at the very start, with a single pet, in contrast to the full bag above.
 */
export const petBagFirst = inBag([], {
  player: "created",
  chapter: 2,
  pointsCleared: 6,
  pets: [10301],
});
export const VQPetRestrainView = inBag(["克制"]);
export const VQPetBondView = inBag(["共鸣"]);
export const VQPetClipView = inBag(["灵蛋"], { stock: { 11003: 2 } });
export const petOpening = inGame(async () => {
  const bag = await openBag();
  tap(bag.ui.m_list_pet.cells[0]);
  // Filmed straight after the tap, with no wait, since the opening itself is the subject.
  await film(6, 80);
});

export const VQPetDescMainView = inDetail(10304, []);
export const VQPetDescLevelView = inDetail(10304, [], undefined, async () => {
  // The page shown is the first child of the slot into which the main view loads its pages.
  const [page] = FGUIManager.ins.getActivePanel(UINameConst.VQPetDescMainView.uiName)!.ui.m_loadPos
    .children;
  tap((page as UI_VQPetDescLevelView).m_up);
  await film(8, 100, { x: 0, y: 180, width: 1080, height: 1000 });
});
export const VQPetDescInfoView = inDetail(10304, ["介绍"]);
export const VQTipsPetRevertView = inDetail(10307, ["还原"], { pets: [10307] });
/**
 * Three pets of one kind; the lookup takes the first of them.
 */
export const petLetGo = inDetail(30204, ["还原"], { pets: [30204, 30204, 30204] });
export const VQTipsPetChangeView = inDetail(10304, ["转化"]);
export const VQPetRebirthView = inDetail(10309, ["重生"], { pets: [10309] });
export const petReborn = inDetail(10400, [], { pets: [10400] });

export const VQTipsPetPreviewView = inGame(async () => {
  PetMgr.openPetPreview(10153);
  await until("满级预览");
});

/** A newcomer that cannot hold all levels of the one that it puts out. */
export const petReplaced = inGame(
  async () => {
    // The order of the ids decides the roles: 20301, added by the options, is the newcomer, and
    // 10304 is the one it replaces.
    const [newcomer, old] = [20301, 10304].map((cfgId) =>
      PetMgr.getAllPets().find((pet) => pet.cfgId === cfgId)!,
    );
    // Set on the client's object before the question is asked, as the question is about these
    // levels.
    old.lv = 40;
    // The callback is empty, so agreeing would change nothing; the scene ends at the question.
    askToReplace(newcomer, old, () => {});
    await until("确定");
  },
  { pets: [20301] },
);

export const VQGetNewPetView = inGame(async () => {
  // The manager's own record is filled and passed on, so the popup gets the kind of object it gets
  // in play.
  const record = FGUITipsManager.ins.getData(EventName.PET_GET_NEW);
  record.newPetInfo = DeputyGS2C.with({ cfgId: 10301 });
  E.ins.event(EventName.START_POPUP, [PopupType.VQGetPet, record]);
  await until("获得灵兽");
  await play(1500);
});

export const VQPetHaloView = inGame(async () => {
  // Only these fields are overwritten; the others keep the player's values. The bag is opened
  // afterwards, so its halo page finds the new ones.
  Object.assign(DC.selfVo.propFight1, { ATK_TEAM: 120, HP_MULTI_TEAM: 350 });
  Object.assign(DC.selfVo.userRoleTalentData, { roleType: 1, subTalentArr: [1103] });
  await openBag();
  await follow(["光环"]);
});
