/** Looks, fates, talents and cultivation. */
import { tap, tapText } from "../../engine";
import { CustomIndexEm } from "../message/enums";
import { OtherDataGS2C } from "../message/game/OtherDataGS2C";
import { ActivateTalentC2GS } from "../message/game/RoleTalentMsg";
import { fightTrials } from "../src/debug/fightTrials";
import { DC, GSMIns } from "../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { VQFateTbl, VQHeroTbl, VQRoleTalentTbl } from "../src/tbl";
import { film, type GameOptions, inGame, play, settle, until, viewScene } from "./scene";

/** Rows of `VQGamePanel`. */
const Jump = { fashion: 1223, fate: 1271, cultivation: 1272 };

/**
 * Shared start of the fashion looks that wear or raise something. fashionFirst has its own options
 * instead, without any stock.
 */
const collector: GameOptions = {
  cLv: 12,
  stock: {
    7005: 2,
    7006: 1,
    7105: 1,
    7106: 1,
    7303: 1,
    7201: 1,
    7203: 1,
    7401: 1,
    7402: 1,
    7405: 1,
    2560: 6,
  },
};
/**
 * One each of 2800 to 2804, beside the five slots that activateTokens goes through.
 */
const believer: GameOptions = {
  cLv: 12,
  stock: { 2800: 1, 2801: 1, 2802: 1, 2803: 1, 2804: 1, 107: 9 },
};
const learned: GameOptions = { cLv: 13, stock: { 109: 200, 2810: 40, 2811: 3, MONEY: 900_000 } };

/**
 * Jumps to a panel and taps the words in turn. The result is a function, so it can be given to
 * inGame or be run inside a longer scenario, as dressed does. Without words it only jumps and
 * plays 700 + 900 = 1600.
 */
const taps =
  (panel: number, ...words: string[]) =>
  async () => {
    JumpView.jump(panel);
    await play(700);
    for (const word of words) {
      // Each tap may open what holds the next word, so the word has to be there before it is
      // tapped.
      await until(word);
      await settle();
      tapText(word);
      await play(700);
    }
    await play(900);
  };

export const VQFashionView = inGame(taps(Jump.fashion), collector);
export const fashionFirst = inGame(taps(Jump.fashion), { cLv: 6, shipGrade: 18 });
export const fashionWings = inGame(taps(Jump.fashion, "翅膀", "灯蛾翼"), collector);
export const fashionTents = inGame(taps(Jump.fashion, "帐篷"), collector);
export const fashionMedals = inGame(taps(Jump.fashion, "奖章", "长明奖章", "银灯奖章"), collector);
/**
 * The closing buttons act on the item picked before them, so 锦绣袍 has to come ahead of 升星 and 穿上.
 */
export const VQFashionMainView = inGame(
  taps(Jump.fashion, "时装阁", "珍藏", "锦绣袍", "升星", "穿上"),
  collector,
);
export const fashionWeapons = inGame(
  taps(Jump.fashion, "时装阁", "武器", "珍藏", "飞爪", "激活"),
  collector,
);
export const fashionTentPage = inGame(taps(Jump.fashion, "时装阁", "帐篷", "珍藏"), collector);
export const fashionForSale = inGame(taps(Jump.fashion, "时装阁", "珍藏", "雪裘"), collector);
export const VQFashionClosetView = inGame(
  taps(Jump.fashion, "时装阁", "珍藏", "铜甲", "细看"),
  collector,
);
/**
 * Closes only VQFashionMainView. Looks that show the world behind must close VQFashionView as
 * well, as dressedOutside does; the others go on tapping there.
 */
const dressed = async () => {
  await taps(Jump.fashion, "时装阁", "珍藏", "锦绣袍", "穿上")();
  FGUIManager.ins.closePanel(UINameConst.VQFashionMainView.uiName);
  await play(700);
};
/** What he has put on is what the exploration and the camp show. */
export const dressedOutside = inGame(async () => {
  await dressed();
  // Jumps to the fashion panel a second time, for the wing and the weapon.
  await taps(Jump.fashion, "翅膀", "灯蛾翼", "武器", "铁剑")();
  FGUIManager.ins.closePanel(UINameConst.VQFashionView.uiName);
  await play(1500);
}, collector);
export const dressedInCamp = inGame(async () => {
  await taps(Jump.fashion, "时装阁", "珍藏", "铜甲", "穿上", "帐篷", "珍藏", "激活", "搭起")();
  // Both views go before 营地 is tapped, so that the tap reaches the screen beneath them.
  FGUIManager.ins.closePanel(UINameConst.VQFashionMainView.uiName);
  FGUIManager.ins.closePanel(UINameConst.VQFashionView.uiName);
  await play(700);
  tapText("营地");
  await play(2500);
}, collector);
export const dressedFight = inGame(async () => {
  await dressed();
  await taps(Jump.fashion, "翅膀", "灯蛾翼")();
  FGUIManager.ins.closePanel(UINameConst.VQFashionView.uiName);
  // Set ahead of the fight, so that the combat view finds it from its opening on.
  DC.setCustomData(CustomIndexEm.VQCombat, "guideBigSkill", 1);
  fightTrials.主线关卡();
  // The predicate returns the panel, so the wait ends once the combat view is active and filming
  // cannot start earlier.
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQCombat.uiName));
  await settle();
  await film(8, 400);
}, collector);
export const VQFashionShowView = inGame(async () => {
  await dressed();
  tapText("照镜子");
  await play(1500);
}, collector);
export const VQFashionSkillView = inGame(async () => {
  await dressed();
  tapText("外观技能");
  await play(1500);
}, collector);
export const VQFashionSkillDescView = inGame(() => {
  // The lookup may find nothing by its type; the assertion relies on row 7005 being in the table.
  const row = VQHeroTbl.getCfg(7005)!;
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFashionSkillDescView, { args: row });
  return until("外观技能");
});

export const VQRoleFateView = inGame(taps(Jump.fate), { cLv: 5, shipGrade: 15 });
export const VQRoleFateActiveView = inGame(() => {
  const row = VQFateTbl.getCfg(1)!;
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRoleFateActiveView, { args: row });
  return until("激活");
}, believer);

/**
 * Opens the fate page and activates its five tokens one after another. The page stays open
 * afterwards, which the looks that draw a lot need for their tap on 免费求签.
 */
async function activateTokens(): Promise<void> {
  await taps(Jump.fate)();
  const { ui } = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQRoleFateView.uiName),
  );
  for (const item of [0, 1, 2, 3, 4]) {
    tap(ui.getChild(`comp_item${item}`)!);
    await until("激活");
    await settle();
    tapText("激活");
    const { uiName } = UINameConst.VQRoleFateActiveView;
    // Waits until the manager holds no such panel any more; otherwise the next token would be
    // tapped while the activation view still lay over it.
    await until(() => !FGUIManager.ins.getPanel(uiName));
    await play(300);
  }
}

export const fateAll = inGame(activateTokens, believer);
export const VQRoleFateTipView = inGame(async () => {
  await activateTokens();
  tapText("免费求签");
  await until("就它了");
  await play(900);
}, believer);
export const fateDraw = inGame(async () => {
  await activateTokens();
  tapText("免费求签");
  // There is no wait for 就它了 here, unlike in VQRoleFateTipView, so filming follows the tap at once
  // and catches the draw under way.
  await film(10, 400);
}, believer);

export const VQCultivationView = inGame(async () => {
  await taps(Jump.cultivation)();
  const { ui } = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQCultivationView.uiName),
  );
  // Uneven on purpose of the list itself: m_part1 is tapped three times, m_part2 and m_part3 once
  // each.
  for (const part of [ui.m_part1, ui.m_part1, ui.m_part2, ui.m_part3, ui.m_part1]) {
    tap(part.m_btn_up);
    await play(700);
  }
}, learned);
export const VQCultivationSuitView = inGame(taps(Jump.cultivation, "共鸣"), learned);

export const VQSkillTips2View = viewScene("VQSkillTips2View", [1002, 62501, 1], learned);
export const RoleTalentTips = inGame(() => {
  // Found by node id, not with getCfg as the rows above; the view takes the whole row as its
  // argument.
  const row = VQRoleTalentTbl.getCfgByNodeId(1103)!;
  FGUIManager.ins.createOrOpenPanel2(UINameConst.RoleTalentTips, { args: row });
  return until("激活");
}, learned);

/**
 * Goes from the role view through 天赋 to the first talent page and wakes its three points. That
 * page is left open, and the callers that tap 选元素 depend on it.
 */
async function awaken(): Promise<void> {
  JumpView.openNamed(UINameConst.VQRoleView.uiName);
  for (const word of ["天赋", "去点醒"]) {
    await until(word);
    await play(900);
    tapText(word);
  }
  const { ui } = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQRoleTalentFirstView.uiName),
  );
  await play(600);
  for (const point of [1, 2, 3]) {
    tap(ui.getChild(`btn_${point}`)!);
    await play(300);
    tapText("点醒");
    // Each point answers with a message. It is dismissed before the next round, or it would lie
    // over the next point.
    await until("知道了");
    await play(600);
    tapText("知道了");
    await play(600);
  }
}

export const VQRoleTalentFirstView = inGame(awaken, learned);
/**
 * Stops with 火 picked but not confirmed; growTree carries the same choice through to its end.
 */
export const VQRoleTalentChangeNewView = inGame(async () => {
  await awaken();
  tapText("选元素");
  await until("选这个");
  await play(700);
  tapText("火");
  await play(900);
}, learned);

/** The first stage of fire, with one branch. */
async function growTree(): Promise<void> {
  await awaken();
  tapText("选元素");
  // 选这个 is tapped both before and after 火, and only the second time does 确认 follow.
  for (const word of ["选这个", "火", "选这个", "确认"]) {
    await until(word);
    await play(700);
    tapText(word);
  }
  await until("正在修习");
  FGUIManager.ins.closePanel(UINameConst.VQRoleTalentChangeNewView.uiName);
  FGUIManager.ins.closePanel(UINameConst.VQRoleTalentFirstView.uiName);
  // Checked after both views are closed, so the activations below start only when the tree of the
  // chosen element is there.
  await until("火元素天赋");
  // Sent straight to the server without taps, in this order, with 1111 last. The pause gives each
  // answer time to arrive before the next talent is asked for.
  for (const talentId of [1101, 1102, 1103, 1111]) {
    GSMIns.sendServer(ActivateTalentC2GS.with({ talentId }));
    await play(400);
  }
  await play(900);
}

export const VQRoleTalentView = inGame(growTree, learned);
export const RoleTalentPropView = inGame(async () => {
  await growTree();
  tapText("加成");
  await play(900);
}, learned);

/** A resident, as his card's figure opens him. */
export const VQRolePreviewView = inGame(async () => {
  const look = { skinCloth: 7508, skinWeapon: 7106, skinWing: 7203, skinTent: 7303, sex: 2 };
  const player = new OtherDataGS2C().copydata(DC.selfVo);
  // The look, medals and title are laid over what came from the player's own data, so the fields
  // not named here keep his values.
  Object.assign(player, look, { skinMedal: [7403, 7401, 0], curTitle: 301 });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRolePreviewView, { args: player });
  await play(1500);
});

/** The element came with the tokens of fate, and the three lamps still sleep. */
export const roleTalentAsleep = inGame(async () => {
  // Only roleType is set, before the view opens, and awaken is not run, so no point has been
  // tapped.
  DC.selfVo.userRoleTalentData.roleType = 1;
  JumpView.openNamed(UINameConst.VQRoleView.uiName);
  await until("天赋");
  await play(900);
  tapText("天赋");
  await play(900);
}, learned);
