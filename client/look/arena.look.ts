/*
 * Brings the arena, its side panels and the end of a match into view. `inArena` jumps there, taps
 * the given words in turn and then runs the scene's own script. Panels that need a real victory
 * come from `afterVictory`, which plays matches until one is won; others are opened directly with
 * made-up data.
 */
import { tap, tapText } from "../../engine";
import { ArenaFightEnd, ArenaUserData } from "../message/game/ArenaMsg";
import { InventoryAddGS2C } from "../message/game/Inventory";
import { ItemGS2C } from "../message/game/ItemGS2C";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { FGUITipsManager } from "../src/module/Tips/FGUITipsManager";
import { VQFightMgr } from "../src/module/VQFight/VQFightMgr";
import { film, type GameOptions, inGame, play, settle, until } from "./scene";

const ARENA = 1230;

const inArena = (words: string[], options?: GameOptions, then = async () => {}) =>
  inGame(async () => {
    JumpView.jump(ARENA);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQArenaMainView.uiName));
    await play(1200);
    // Each word must be on the screen that the one before it leads to, so their order is the way
    // through the panels.
    await tapInTurn(words);
    await then();
  }, options);

export const VQArenaMainView = inArena([], {}, () => play(2500));
/**
 * Differs from the scene above only in how long the arena plays on, 6000 instead of 2500.
 */
export const VQArenaViewNew = inArena([], {}, () => play(6000));
export const arenaDuel = inArena([], {}, async () => {
  await play(5000);
  await film(8, 300);
});
export const arenaRanking = inArena(["排行"], {}, () => film(3, 300));
export const arenaShop = inArena(["商店"]);
export const arenaRivals = inArena(["找人切磋"]);
export const VQArenaDialogView = inArena(["战报"]);
export const arenaPeak = inArena(["巅峰"], {}, () => play(2500));
export const VQArenaFirstRewardView = inArena(["初到礼"]);
export const VQArenaTargetRewardView = inArena(["目标"]);
/**
 * These panels are opened by their tips record and not through a button of the arena.
 */
const inTips = (event: EventName.VQ_ARENA_RANK_REWARD | EventName.VQ_ARENA_CHALLENG_LIST) =>
  inArena([], {}, async () => {
    FGUITipsManager.ins.getData(event).show();
    await play(900);
  });
export const VQArenaRankRewardView = inTips(EventName.VQ_ARENA_RANK_REWARD);
export const VQArenaChallengListView = inTips(EventName.VQ_ARENA_CHALLENG_LIST);
export const VQArenaLevelUpShowView = inArena([], {}, async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaLevelUpShowView, { args: [1, 2] });
  await play(800);
});
export const VQArenaSettlementReplayView = inArena([], {}, async () => {
  const args: [number, () => void] = [1, () => {}];
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaSettlementReplayView, { args });
  await play(800);
});

async function tapInTurn(words: string[]): Promise<void> {
  for (const word of words) {
    // Waits for the word and for the screen to come to rest, as a tap on something still moving
    // could miss.
    await until(word);
    await settle();
    tapText(word);
    await play(900);
  }
}

/** Matches until one is won, and so many of the taps that follow it. */
const afterVictory = (...words: string[]) =>
  inArena([], {}, async () => {
    const { VQCombat, VQArenaSettlementCardView: cards, VQArenaSettlementView: lost } = UINameConst;
    const isOpen = ({ uiName }: { uiName: string }) => !!FGUIManager.ins.getActivePanel(uiName);
    // The outcome of a match is not fixed, so the number of rounds is open; only the victory's
    // card panel ends the loop.
    while (!isOpen(cards)) {
      // After a defeat its panel is still open and has to be left before the next rival can be
      // chosen.
      if (isOpen(lost)) await tapInTurn(["回擂台"]);
      await tapInTurn(["找人切磋", "切磋"]);
      const { ui } = await until(() => FGUIManager.ins.getActivePanel(VQCombat.uiName));
      // Ends with either outcome, and the outer loop then tells which it was.
      while (!isOpen(cards) && !isOpen(lost)) {
        // The fight's panel may be gone before a result panel is open, and its skip button is
        // grayed at times; a tap waits for neither, it is just tried again after the next 1000.
        if (!ui.isDisposed && !ui.m_btn_skip.grayed) tap(ui.m_btn_skip);
        await play(1000);
      }
    }
    await tapInTurn(words);
  });

export const VQArenaSettlementCardView = afterVictory("夺宝");
export const VQArenaSettlementView = inArena([], {}, async () => {
  const opponent = ArenaUserData.with({ nickname: "踏雪老猫", cLv: 9, sex: 2, arenaScore: 1117 });
  const prize = InventoryAddGS2C.with({ itemArr: [ItemGS2C.of(230, 4)] });
  // Must be set before the panel is opened, since the panel gets no arguments. A score of 1104
  // after a change of 24 means 1080 before the match.
  VQFightMgr.arenaData = ArenaFightEnd.with({
    ...{ win: true, score: 1104, scoreChange: 24, rank: 87, lastRank: 96 },
    ...{ opponent, opponentScoreChange: -8, invArr: [prize] },
  });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaSettlementView);
  await play(4000);
});
/**
 * The log is opened from the arena, so the prize is taken and the result left first.
 */
export const arenaLogFull = afterVictory("夺宝", "回擂台", "战报");
