/** What a player has won, lost or become is heard as its window comes. */
import { expect, test } from "vitest";
import { eUnionWonderType, LedgerAction } from "../client/message/enums";
import { InventoryAddGS2C } from "../client/message/game/Inventory";
import { OneMailData } from "../client/message/game/MailMsg";
import { OneFLData } from "../client/message/vq/VQPartnerMsg";
import { sampleLevelUp } from "../client/src/debug/samples";
import { DC } from "../client/src/manager/DataCenter";
import { E } from "../client/src/manager/E";
import { EventName } from "../client/src/manager/EventName";
import { FGUIManager, UINameConst as views } from "../client/src/manager/FGUI";
import { CombatSound, playCombatSound } from "../client/src/module/combat/playback/sounds";
import { tricks } from "../client/src/module/fakeWorld/scope";
import { FloatEffect } from "../client/src/module/floatText/FloatEffect";
import { VQFloatPromptCtrl } from "../client/src/module/VQFloatPromptItem/VQFloatPromptCtrl";
import { FGUITipsManager } from "../client/src/module/Tips/FGUITipsManager";
import { DiggingGemSpotTbl, VQAdventureTbl, VQItemTbl } from "../client/src/tbl";
import { FightSettlementType } from "../client/src/VQDefines";
import { sound, tap, tapText, textsOnScreen } from "../engine";
import { LONG_FRAME_MS, play } from "./bench";
import { startOnMainScreen } from "./mainScreen";
import { pretend } from "./pretend";
import { opened } from "./walking";

/**
 * Sounds go by their file name without folder and ending, as `soundsOf` gives them.
 */
const [RISE, GREAT, WON, LOST] = ["luck_rise", "gain_great", "end_won", "end_lost"];
/**
 * The id of a row in `VQAdventureTbl`, which the lock's window takes as its `args`.
 */
const TWO_LOCKS = 4;
const [PLAIN, FINE] = ["gain_new1", "gain_new2"];

const open: FGUIManager["createOrOpenPanel2"] = (...args) =>
  FGUIManager.ins.createOrOpenPanel2(...args);
/**
 * The first item of that quality. A quality that no row has would throw here.
 */
const itemOf = (quality: number) =>
  VQItemTbl.getAllCfg().find((row) => row.quality === quality)!.id;
/**
 * A new, empty one at each call, so that what `wheel` adds to one never shows up in another.
 */
const nothing = () => new InventoryAddGS2C();
/**
 * Like the helpers below it returns a function, because `OCCASIONS` is filled while the module
 * loads, before any game has started and `DC.selfVo` can be written to. The partner is set to
 * level 7 just before the window is told of level 6, so it shows a rise by one.
 */
const partner = (action: LedgerAction) => () => {
  DC.selfVo.flData.dic[2] = OneFLData.with({ cfgId: 2, lv: 7, star: 2 });
  open(views.VQFriendshipUpView, { args: { partner: 2, action, lvBefore: 6 } });
};
const terrace = (won: boolean) => () =>
  open(views.VQArenaCrossFightSettlementView, { args: [won, 9, 8] });
/**
 * Unlike its neighbours this gives only the options for `open`, since a victory and a defeat have
 * different views.
 */
const fight = (isWin: boolean) => ({
  args: { type: FightSettlementType.Other, isWin, reward: [[201, 3]] as const },
});
const chapter = (isWin: boolean) => () =>
  open(views.VQTeamChapterSettlementView, { args: { players: [], isWin } });
const summon = (quality: number) => () =>
  open(views.VQHQLotteryView, { args: [[itemOf(quality), 1]] });
const wheel = (quality: number) => () =>
  open(views.VQDogTurntableLotteryView, { args: [nothing().addItem(itemOf(quality), 1)] });

/**
 * A name, the one fanfare expected, and what brings up the window. All run in turn in the same
 * game, so what one of them changes in the player's data is still there for the next.
 */
const OCCASIONS: [string, sound: string, () => void][] = [
  ["a level", RISE, () => open(views.VQTipsLvUpView, { args: sampleLevelUp(30) })],
  ["a point of the vein", RISE, () => FGUITipsManager.ins.getData(EventName.VQ_LOONG_LVUP).show()],
  ["a closer partner", RISE, partner(LedgerAction.Give)],
  ["a new partner", GREAT, partner(LedgerAction.Unlock)],
  ["a title", GREAT, () => open(views.VQPlayerLevelLvUpViewNew, { args: [5, 5, nothing()] })],
  [
    "a weapon's star",
    GREAT,
    () => open(views.VQMagicWeaponStarupSuccessView, { args: [3005, []] }),
  ],
  ["a tier of the arena", GREAT, () => open(views.VQArenaLevelUpShowView, { args: [1, 2] })],
  ["the radar", GREAT, () => open(views.VQGuildWorldRaderUp, { args: [undefined, 1, 2] })],
  ["the guild", GREAT, () => open(views.VQGuildLvupView, { args: new OneMailData() })],
  ["a wonder", GREAT, () => open(views.WonderLvUpView, { args: eUnionWonderType.jiaoban })],
  ["the pot's burst", GREAT, () => open(views.VQSlotExploreAwardShowView)],
  [
    "what a shovel brings up",
    "craft_jade",
    () => open(views.VQWaBaoFindView, { args: { story: 1, rewards: [] } }),
  ],
  ["a special find", GREAT, () => E.ins.event(EventName.VQ_SHOW_ITEM, { id: 305 })],
  [
    "a chapter's boss",
    "fight_boss",
    () => open(views.VQBossAppearView, { args: { mainLevelId: 1, onFight: () => {} } }),
  ],
  ["a new chapter", "way_title", () => open(views.VQNewChapterView)],
  ["a fight won", WON, () => open(views.VQFightSettlementView, fight(true))],
  ["a fight lost", LOST, () => open(views.VQFightSettlementFailView, fight(false))],
  ["a seat won", WON, terrace(true)],
  ["a seat missed", LOST, terrace(false)],
  ["a chapter won", WON, chapter(true)],
  ["a chapter lost", LOST, chapter(false)],
  ["the map's boss", WON, () => open(views.VQTeamMapBossSettlementView)],
  [
    "an activity of the guild's map",
    GREAT,
    () => open(views.VQGuildWorldFuncHotView, { args: [5] }),
  ],
  [
    "a friend's dog that has eaten",
    "voice_dog",
    () => open(views.VQFeedSuccessView, { args: [nothing(), "", 1] }),
  ],
  ["a plain summon", PLAIN, summon(2)],
  ["a fine summon", FINE, summon(5)],
  ["a plain turn of the wheel", PLAIN, wheel(2)],
  ["a fine turn of the wheel", FINE, wheel(5)],
];

/**
 * Here the sound only has to be among those heard, since a tap or an opening window may sound as
 * well. A deed may be asynchronous, and `soundsOf` waits for it.
 */
const DEEDS: [string, sound: string, () => unknown][] = [
  [
    "a belt put on",
    "craft_wear",
    () => DC.EquipPutonC2GS(7, DC.getBagData().equipArr.find(({ pos }) => pos === 7)!.id),
  ],
  [
    "what makes him stronger, and has no sound of its own",
    "gain_level",
    () => VQFloatPromptCtrl.ins.showPower(77),
  ],
  [
    "the dog's wheel",
    "luck_spin",
    async () => {
      // The button exists only once the window stands, hence the wait before the tap.
      open(views.VQDogTurntableView);
      tap((await opened(views.VQDogTurntableView)).ui.m_btn_one);
    },
  ],
  [
    "the day's lot",
    "luck_one",
    async () => {
      open(views.VQAuctionCompanyFuView);
      tap((await opened(views.VQAuctionCompanyFuView)).ui.m_btn_draw);
    },
  ],
  [
    "a card after a victory",
    "way_chest",
    async () => {
      open(views.VQArenaSettlementCardView);
      (await opened(views.VQArenaSettlementCardView)).onOpenCard(0);
    },
  ],
  [
    "what a stone has held",
    "gain_ding",
    () => {
      // Takes the second row of the table and skips the first.
      const [, spot] = DiggingGemSpotTbl.rows;
      open(views.DiggingBoxView, { args: { spot, successRate: [1, 1], done: () => {} } });
    },
  ],
];

/** What sounds within so long. */
async function soundsOf(happen: () => unknown, ms = 1500): Promise<string[]> {
  // The history goes on growing through the whole game, so only what is added after this point
  // belongs to the deed. It is noted before `happen` runs, so sounds made while an asynchronous
  // deed is still under way count too.
  const before = sound.history.length;
  await happen();
  await play(ms, LONG_FRAME_MS);
  // Keeps the last part of the path without its ending: "dynamic/sound/music/main.mp3" would
  // become "main".
  return sound.history.slice(before).map((url) => /(\w+)\.\w+$/.exec(url)![1]);
}

/** Without the taps. */
async function heardOf(happen: () => void): Promise<string[]> {
  const names = await soundsOf(happen);
  // Only these names pass. "craft_jade" and "way_title" do, but "craft_wear", "way_chest" and
  // "luck_spin" do not, which is why the deeds are checked with `soundsOf` instead.
  return names.filter((name) =>
    /^(gain|end|fight|puzzle|voice)_|^luck_rise|^craft_jade|^way_title/.test(name),
  );
}

test("each has its own sound, and no gain floats over what it shows", async () => {
  await startOnMainScreen({
    ...{ cLv: 20, inGuild: true, weapons: [3005], stock: { 130: 1, MONEY: 8000 } },
  });
  const heard: [string, string[]][] = [];
  const covered: string[] = [];
  for (const [name, , happen] of OCCASIONS) {
    // Closing and the pause come before the listening starts, so that sounds of the last window
    // are not counted for the next.
    FGUIManager.ins.closeAllPanel();
    await play(600, LONG_FRAME_MS);
    heard.push([name, await heardOf(happen)]);
    // A gain of 77 is floated while the window still stands. If a text ending in "+77" can be seen
    // 300 ms later, the window has not kept it back.
    FloatEffect.upItems2(201, 77);
    await play(300);
    if (textsOnScreen().some((text) => text.endsWith("+77"))) covered.push(name);
  }
  expect(covered).toEqual(["a special find"]); // which stands below the gains
  // Each list must hold exactly one name, so a fanfare that plays twice fails as surely as a
  // missing one.
  expect(heard).toEqual(OCCASIONS.map(([name, fanfare]) => [name, [fanfare]]));

  for (const [name, own, draw] of DEEDS) {
    FGUIManager.ins.closeAllPanel();
    await play(600, LONG_FRAME_MS);
    expect(await soundsOf(draw, 2000), name).toContain(own);
  }
});

test("the guild's map has a music of its own", async () => {
  await startOnMainScreen({ cLv: 12, inGuild: true });
  // Remembered before the map opens, to be compared once it has closed.
  const { music } = sound;
  tapText("探宝团");
  const map = await opened(views.VQGuildWorldView);
  expect(sound.music).toBe("dynamic/sound/music/main.mp3");
  tricks().enterNormal();
  map.close();
  await play(600);
  // The second check makes sure that a land's music was playing to begin with; otherwise two
  // missing values would pass as equal.
  expect([sound.music, /land_/.test(music ?? "")]).toEqual([music, true]);
});

test("a lock tells by its sound whether it has sprung open", async () => {
  await startOnMainScreen();
  open(views.VQAdventure103View, { args: VQAdventureTbl.getCfg(TWO_LOCKS)! });
  await play(600, LONG_FRAME_MS);
  const lock = FGUIManager.ins.getActivePanel(views.VQAdventure103View.uiName)!;
  // Sets the hand directly instead of dragging it, then presses the button. At 55 the lock only
  // clicks, at 0 it springs open.
  const touch = (rotation: number) => () => {
    lock.ui.m_hand.rotation = rotation;
    tap(lock.ui.m_btn_open);
  };
  // The two run in the order written, so the failed try comes before the one that opens the lock.
  expect([await heardOf(touch(55)), await heardOf(touch(0))]).toEqual([
    ["puzzle_click"],
    ["puzzle_unlock"],
  ]);
});

test("a fight and its end are not heard below what he has opened over the exploration", async () => {
  await startOnMainScreen();
  pretend({ VQAutoExploreMgr: { ins: { isOpen: true } } });
  // The mail window has to stand before the fight ends, as it is what he has opened over the
  // exploration.
  open(views.VQMailView);
  await play(600, LONG_FRAME_MS);
  // `isActiveOpen` is all that differs between the two rounds: false for an end that comes up by
  // itself, true for one he has opened.
  const end = (isActiveOpen: boolean) => () => {
    const args = { players: [], isWin: true };
    open(views.VQTeamChapterSettlementView, { args, isActiveOpen, isCloseOther: false });
  };
  // Looked up anew each time, because the settlement is closed and opened again between the
  // rounds.
  const settled = () => FGUIManager.ins.getActivePanel(views.VQTeamChapterSettlementView.uiName)!;
  const blow = () => playCombatSound(settled().ui, CombatSound.Hit);
  // The blow is played on the settlement's own `ui`, so `end` must have opened it first, even in
  // the round where nothing may be heard.
  const below = [await heardOf(end(false)), await heardOf(blow)];
  settled().close();
  await play(600, LONG_FRAME_MS);
  const above = [await heardOf(end(true)), await heardOf(blow)];
  // Below, both the fanfare and the blow stay silent; above, each is heard once.
  expect([below, above]).toEqual([
    [[], []],
    [[WON], ["fight_hit"]],
  ]);
});
