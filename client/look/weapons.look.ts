/*
 * Stages the magic weapon pages, the arrival of a new weapon and a fight with weapons worn.
 * `inHall` prepares the player, opens the main view and runs a script; `after` and `open` build on
 * it, one tapping through captions and the other opening a window by name. `found` stars up a
 * weapon to bring on the window for a new one. `wear` equips weapons one by one, and both the hall
 * and the fight need that done before they open.
 */
import { tap, tapText } from "../../engine";
import { AntiqueType } from "../message/enums";
import { fightTrials } from "../src/debug/fightTrials";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { openMagicWeaponNextSkillDescTip } from "../src/module/VQMagicWeapon/suitEffects";
import { VQMagicWeaponMgr } from "../src/module/VQMagicWeapon/VQMagicWeaponMgr";
import { openSuitPanel } from "../src/module/VQMagicWeapon/weaponLook";
import { film, type GameOptions, inGame, play, until } from "./scene";

const HALL = 1219;
const RICH: GameOptions = {
  shipGrade: 50,
  cLv: 17,
  weapons: [3004, 3005, 3006, 3007, 3008, 3011, 3014, 3018, 3021],
  stock: {
    MONEY: 900_000,
    631: 900,
    632: 60,
    604: 30,
    605: 30,
    606: 30,
    2540: 90,
    3503: 40,
    3505: 40,
    3508: 60,
    3509: 60,
    3513: 20,
  },
};

async function wear(...pairs: [weapon: number, slot: number][]): Promise<void> {
  const mgr = VQMagicWeaponMgr.ins;
  for (const [weapon, slot] of pairs)
    await until(() => {
      // The check comes first, so a weapon already in the formation sends nothing. Otherwise the
      // callback sends a request and returns undefined, which makes `until` call it again. Only
      // when this weapon is in does the loop turn to the next.
      if (VQMagicWeaponMgr.checkFormationState(weapon)) return true;
      // Refused for a moment after each answer.
      mgr.sendEquipMagicWeapon(weapon, slot);
    });
}

const inHall = (script = async () => {}, options = RICH) =>
  inGame(async () => {
    // Compared by identity: a copy of `RICH` with the same content would get neither the weapons
    // worn nor the levels raised. `weaponsNone` passes options of its own and so keeps an empty
    // formation.
    if (options === RICH) {
      await wear([3011, 0], [3003, 1], [3005, 2], [3006, 0], [3018, 1], [3008, 2], [3014, 3]);
      const [levels] = VQMagicWeaponMgr.getMagicWeaponAutoLevelUpDatas();
      // At most the first five entries are sent; `slice` copes with fewer.
      VQMagicWeaponMgr.ins.sendMagicWeaponAutoLevelUp(levels.slice(0, 5));
      await play(600);
    }
    JumpView.jump(HALL);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQMagicWeaponMainView.uiName));
    await play(700);
    await script();
  }, options);

const after = (...words: string[]) =>
  inHall(async () => {
    for (const word of words) {
      // Each caption must come up through the tap before it, so the order of the words is the path
      // through the windows.
      await until(word);
      tapText(word);
      await play(800);
    }
  });

const open = (
  name: "VQMagicWeaponTip" | "VQMagicWeaponChooseMainView" | "VQMagicWeaponChooseDeputyView",
  args: [number, AntiqueType],
) =>
  inHall(async () => {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.getUIInfoByKey(name)!, { args });
    // `name` serves as the key for the panel's info and as its ui name here, so the two have to be
    // the same for any name added above.
    await until(() => FGUIManager.ins.getActivePanel(name));
    await play(700);
  });

export const VQMagicWeaponMainView = inHall();
export const weaponsNone = inHall(async () => {}, { shipGrade: 9, cLv: 3 });
export const VQMagicWeaponTip = open("VQMagicWeaponTip", [1, AntiqueType.Main]);
export const VQMagicWeaponChooseMainView = open("VQMagicWeaponChooseMainView", [
  0,
  AntiqueType.Main,
]);
export const VQMagicWeaponChooseDeputyView = open("VQMagicWeaponChooseDeputyView", [
  4,
  AntiqueType.Deputy,
]);
export const VQMagicWeaponBagView = after("法宝袋");
export const VQMagicWeaponStarupView = after("法宝袋", "镇纸山印");
/** The one that was shown goes, the next one comes. */
export const weaponRolling = inHall(async () => {
  for (const word of ["法宝袋", "镇纸山印"]) {
    await until(word);
    tapText(word);
    await play(800);
  }
  const { uiName } = UINameConst.VQMagicWeaponStarupView;
  // Filming follows the tap without a pause, since the change from one weapon to the next is what
  // is to be seen.
  tap((await until(() => FGUIManager.ins.getActivePanel(uiName))).ui.m_btn_right);
  await film(8, 50);
}, RICH);
export const weaponFragments = after("法宝袋", "并蒂莲灯", "换残片");
export const VQMagicWeaponTujianView = after("法宝袋", "看图鉴");
export const VQMagicWeaponAttrTip = after("全部属性");
export const VQMagicWeaponNewSuitView = inHall(async () => {
  openSuitPanel(2, true);
  await play(900);
});
export const VQMagicWeaponSkillDescTip = inHall(async () => {
  openMagicWeaponNextSkillDescTip(63522, 4);
  await play(700);
});
export const VQMagicWeaponStarupSuccessView = after("法宝袋", "镇纸山印", "升星");
export const VQMagicWeaponRestrainView = inHall(async () => {
  // The view can be taken as present, because `inHall` has waited for it before running the
  // script.
  tap(FGUIManager.ins.getActivePanel(UINameConst.VQMagicWeaponMainView.uiName)!.ui.m_btn_restrain);
  await play(700);
});

const found = (script = async () => {}) =>
  inGame(
    async () => {
      VQMagicWeaponMgr.ins.sendMagicWeaponStarUp(2, 3009, 1);
      await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQMagicWeaponNewGetView.uiName));
      await play(900);
      await script();
    },
    { shipGrade: 30, cLv: 10, stock: { 3509: 60 } },
  );
export const VQMagicWeaponNewGetView = found();
export const VQMagicWeaponShowView = found(async () => {
  // The window's own `onClosePanel` is called, as its closing is what leads on to
  // `VQMagicWeaponShowView`. `weaponArriving` takes the same way but waits for that view and films
  // it from the start.
  FGUIManager.ins.getActivePanel(UINameConst.VQMagicWeaponNewGetView.uiName)?.onClosePanel();
  await play(2600);
});
export const weaponArriving = found(async () => {
  FGUIManager.ins.getActivePanel(UINameConst.VQMagicWeaponNewGetView.uiName)?.onClosePanel();
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQMagicWeaponShowView.uiName));
  await film(12, 120);
});

export const weaponsInFight = inGame(async () => {
  await wear([3011, 0], [3003, 1], [3005, 2]);
  fightTrials.势均力敌();
  const view = await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQCombat.uiName));
  // The fight has to reach turn index 2 before the suit button is tapped; the combat panel is
  // active well before that.
  await until(() => view._world.player.globalTurnIndex >= 2);
  tap(view.ui.m_btn_suit);
  await play(500);
}, RICH);
