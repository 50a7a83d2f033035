/*
 * Drives the sound manager with a clock moved by hand and reads the result from the engine's
 * `sound`: `history` for what was started, `music` for what plays now. The effect tests turn on
 * the time between two calls, the music tests on the order in which scenes and views are entered
 * and left. Ids are looked up in the sound table, so the tables must be loaded before each test.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { clock, sound, stage } from "../../../engine";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import type { FUIBase } from "./FGUI";
import { SoundSceneName, SoundUtils } from "./SoundUtils";
import { ViewMusic } from "./ViewMusic";

const TAB = "dynamic/sound/sfx/ui_page.wav";
/**
 * The bare file name of the music, such as "camp", or undefined while none plays.
 */
const music = () => /(\w+)\.mp3/.exec(sound.music ?? "")?.[1];

beforeEach(() => {
  freshStart();
  loadTables();
  vi.spyOn(console, "log").mockImplementation(() => {});
});

// The calls come at 0, 99 and 100 ms. The second is blocked and does not renew the block, so the
// third gets through. An id without a row is blocked in the same way, since the time is noted
// before the row is looked up.
test.each([
  { id: 6002, answer: TAB, plays: 2 },
  { id: 7, answer: null, plays: 0 },
])("sound $id blocks itself for 100 ms", ({ id, answer, plays }) => {
  const answers = [0, 99, 1].map((ms) => (clock.step(ms), SoundUtils.ins.playSoundById(id)));
  expect([answers, sound.history.length]).toEqual([[answer, undefined, answer], plays]);
});

test("with effects off the path is answered and nothing sounds", () => {
  SoundUtils.ins.isPlaySound = false;
  expect([SoundUtils.ins.playSoundById(6002), sound.history]).toEqual([TAB, []]);
});

const [REWARD, RISE, COINS] = [115, 10149, 116];

// A fanfare is refused within 250 ms of the last one asked for, and a refusal counts as asking:
// five calls 150 ms apart all stay silent, though the last comes 750 ms after the first. After 600
// ms the new one stops the old and takes its place.
test.each([
  { what: "of one deed's two fanfares the first", ms: 100, heard: ["gain_reward"] },
  { what: "a draw's for all its cards", times: 5, ms: 150, heard: ["gain_reward"] },
  { what: "the next deed's, over what is left of the first", ms: 600, heard: ["luck_rise"] },
  { what: "one whose forerunner's window has closed", ms: 100, closes: true, heard: ["luck_rise"] },
  {
    what: "what is no fanfare, beside one",
    then: COINS,
    ms: 100,
    heard: ["gain_reward", "gain_fly"],
  },
])("heard is $what", ({ ms, times = 1, closes, then = RISE, heard }) => {
  const sounding = new Set<string>();
  // This output never ends a sound by itself, so the set holds what was started and not stopped.
  // The history alone would not show that a fanfare was cut off.
  sound.output = {
    start({ url }) {
      const name = /(\w+)\.wav/.exec(url)![1];
      sounding.add(name);
      return { setVolume() {}, stop: () => sounding.delete(name) };
    },
  };
  SoundUtils.ins.playSoundById(REWARD);
  // Stopping the fanfare also forgets it, so the next one is not refused although only 100 ms have
  // passed.
  if (closes) SoundUtils.ins.stopSoundById(REWARD);
  for (let at = 0; at < times; at++) {
    clock.step(ms);
    SoundUtils.ins.playSoundById(then);
  }
  expect([...sounding]).toEqual(heard);
});

// A deed keeps growth silent if it rang no earlier than the last tap and within the last second. A
// tap at the same moment still belongs to it; one 200 ms later begins a new deed, which has not
// rung.
test.each([
  { when: "alone", heard: ["gain_level"] },
  { when: "as his deed has rung", tapAt: 0, heard: ["craft_anvil"] },
  { when: "after another deed", tapAt: 200, heard: ["craft_anvil", "gain_level"] },
])("growth chimes $when: $heard", ({ tapAt, heard }) => {
  if (tapAt !== undefined) {
    SoundUtils.ins.playSoundById(10158);
    clock.step(tapAt);
    stage.input.tap(1, 1);
  }
  clock.step(150);
  SoundUtils.ins.playGrowth();
  expect(sound.history.map((url) => /\w+(?=\.)/.exec(url)![0])).toEqual(heard);
});

// The calls are 150 ms apart, too far for the 100 ms block. What silences the second and third is
// that the gain sound itself was played less than a second before.
test.each([
  { when: "alone, once for all that comes with it", times: 3, heard: ["gain_fly"] },
  { when: "after another deed has rung", rings: true, heard: ["gain_reward"] },
])("a gain is heard $when", ({ times = 1, rings, heard }) => {
  if (rings) SoundUtils.ins.playSoundById(REWARD);
  for (let at = 0; at < times; at++) {
    clock.step(150);
    SoundUtils.ins.playGain();
  }
  expect(sound.history.map((url) => /\w+(?=\.)/.exec(url)![0])).toEqual(heard);
});

test("music goes on until it is switched, and another id of its file does not restart it", () => {
  const { ins } = SoundUtils;
  // 204 has the same file as 104, and 7 has no row, so both return before they change the current
  // id.
  for (const id of [104, 204, 7]) ins.playMusicById(id);
  expect([ins.curBgSoundId, sound.history.length]).toEqual([104, 1]);
  // Each play is a single loop, and its end starts the file again, which adds to the history.
  clock.tick(120_000);
  expect([music(), sound.history.length > 1]).toEqual(["battle", true]);
});

test("music chosen while it is off starts when it is switched on, and starts again after a stop", () => {
  const { ins } = SoundUtils;
  ins.isPlayMusic = false;
  ins.playMusicById(203);
  expect(music()).toBeUndefined();
  ins.isPlayMusic = true;
  // Stopping empties the current path. Without that, the same id would count as already playing
  // and be ignored.
  ins.stopMusic();
  ins.playMusicById(203);
  expect([music(), sound.history.length, sound.musicMuted]).toEqual(["camp", 2, false]);
});

test("leaving scenes leads back through the one before to the chapter's music", () => {
  const { ins } = SoundUtils;
  const { DogHouse, Dianlu, HuoShop } = SoundSceneName;
  ins.setChapterBgm(211, false);
  expect(music()).toBeUndefined();
  ins.changeScene(DogHouse);
  ins.changeScene(Dianlu);
  // Music played directly is not entered among the open scenes, so no later step leads back to it.
  ins.playMusicById(104);
  // HuoShop was never entered, so leaving it removes nothing and the uppermost open scene, Dianlu,
  // is heard again.
  const heard = [HuoShop, Dianlu, DogHouse].map((left) => (ins.recoverChapterMusic(left), music()));
  expect(heard).toEqual(["pipes", "dog", "land_bamboo"]);
});

test("of two open scenes the lower may close first, and a visit leads back to the own home's music", () => {
  const { ins } = SoundUtils;
  const { DogHouse, HuoShop } = SoundSceneName;
  // Both are the same scene, so separate owners are needed: under the scene's name alone, the
  // visit would replace the home's entry and its end would remove it.
  const [home, visit] = [{}, {}];
  ins.setChapterBgm(211, false);
  ins.changeScene(DogHouse, home);
  ins.changeScene(DogHouse, visit);
  ins.recoverChapterMusic(DogHouse, visit);
  expect(music()).toBe("dog");
  ins.changeScene(HuoShop);
  ins.recoverChapterMusic(DogHouse, home);
  ins.recoverChapterMusic(HuoShop);
  expect([music(), ins.isAwayFromChapter]).toEqual(["land_bamboo", false]);
});

test("a chapter that begins behind a view with music of its own is heard when that closes", () => {
  const { ins } = SoundUtils;
  const own = new ViewMusic({} as FUIBase, 203);
  own.start();
  ins.setChapterBgm(211);
  // Without a scene nothing is removed, and the view that is still open comes before the chapter.
  ins.recoverChapterMusic(); // as after a fight
  expect(music()).toBe("camp");
  own.stop();
  expect(music()).toBe("land_bamboo");
});

test("a view whose music another id had begun ends it all the same", () => {
  const { ins } = SoundUtils;
  ins.setChapterBgm(211);
  // 104 and 204 share a file, so the view's start leaves 104 as the current id. Its end must not
  // depend on finding its own id there.
  ins.playMusicById(104);
  const own = new ViewMusic({} as FUIBase, 204);
  own.start();
  own.stop();
  expect(music()).toBe("land_bamboo");
});

test("a page that comes after the window over it is heard when that closes", () => {
  const viewAt = (order: number) => ({ winShell: { order } }) as FUIBase;
  const home = viewAt(2);
  SoundUtils.ins.changeScene(SoundSceneName.DogHouse, home);
  // Order 1 lies below the home's 2, so this music is filed under the home's and waits, although
  // it starts later.
  new ViewMusic(viewAt(1), 203).start();
  expect(music()).toBe("dog");
  SoundUtils.ins.recoverChapterMusic(SoundSceneName.DogHouse, home);
  expect(music()).toBe("camp");
});

test("a fight that the exploration begins under the player's window is heard when that closes", () => {
  // The top layer adds a billion to the order, so 5 here outranks the fight's 9 and the fight's
  // music is filed below.
  const home = { winShell: { order: 5 }, isTopLayer: true };
  SoundUtils.ins.changeScene(SoundSceneName.DogHouse, home);
  SoundUtils.ins.enter({ winShell: { order: 9 } }, 104);
  expect(music()).toBe("dog");
  SoundUtils.ins.recoverChapterMusic(SoundSceneName.DogHouse, home);
  expect(music()).toBe("battle");
});
