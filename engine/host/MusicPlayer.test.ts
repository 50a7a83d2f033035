import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { MusicPlayer } from "./MusicPlayer";

/** As much of a browser's sound as tells when each source starts, from where, and when it falls silent. */
function stage(seconds: number) {
  const sources: { name: string; at: number; from: number; until: number; loop: boolean }[] = [];
  const marks: { at: number; onended?: () => void }[] = [];
  const param = { value: 0, setTargetAtTime() {} };
  const node = () => ({
    connect: (to: unknown) => to,
    disconnect() {},
    gain: param,
    delayTime: param,
  });
  const context = {
    currentTime: 0,
    createGain: node,
    createDelay: node,
    createChannelMerger: node,
    createBufferSource() {
      const source = {
        ...node(),
        loop: false,
        buffer: { name: "" },
        name: "",
        at: 0,
        from: 0,
        until: Infinity,
        start(at: number, from: number) {
          Object.assign(source, { at, from, name: source.buffer.name });
          sources.push(source);
        },
        stop: (at: number) => (source.until = at),
      };
      return source;
    },
    createConstantSource() {
      const mark = {
        ...node(),
        offset: param,
        start() {},
        at: 0,
        stop: (at = 0) => (mark.at = at),
      };
      marks.push(mark);
      return mark;
    },
  };
  const given: string[] = [];
  const ordered: string[] = [];
  const load = (name: string, signal: AbortSignal) => {
    ordered.push(name);
    signal.addEventListener("abort", () => given.push(`${name} given up`));
    const buffer = { name, duration: seconds, numberOfChannels: 1 };
    return name === "slow" ? new Promise<never>(() => {}) : Promise.resolve(buffer as never);
  };
  return {
    player: new MusicPlayer(context as never, node() as never, load as never),
    sources,
    given,
    ordered,
    async wait(until: number) {
      await vi.advanceTimersByTimeAsync(1000);
      context.currentTime = until;
      for (const mark of marks.splice(0))
        if (mark.at > until) marks.push(mark);
        else mark.onended?.();
      await vi.advanceTimersByTimeAsync(0);
    },
  };
}

const play = (url: string) => ({ url, loops: 1, volume: 1, music: true, latestMs: 0 });
const nothing = () => {};

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test("a piece that is repeated at its end goes on in the same source, else it ends there", async () => {
  const { player, sources, wait } = stage(60);
  let passes = 0;
  const again = () => void (++passes < 3 && player.start(play("a"), again));
  again();
  for (const second of [0, 61]) await wait(second);
  expect([passes, sources.length, sources[0].loop]).toEqual([2, 1, true]);
  await wait(121);
  expect([passes, sources.length, sources[0].loop]).toEqual([3, 1, false]);
});

test("each pass is played anew from the very end of the one before, unless that comes too late", async () => {
  const { player, sources, ordered, wait } = stage(60);
  const again = () => void player.start(play("a"), again);
  again();
  await wait(0);
  await vi.advanceTimersByTimeAsync(50_000);
  for (const second of [60, 120]) await wait(second);
  expect(ordered).toEqual(["a", "a"]);
  expect(sources.map(({ at, loop }) => [at, loop])).toEqual([
    [0, false],
    [60, true], // on to the third pass
  ]);
});

test("a piece goes on where others interrupted it; what is not ready by then is given up", async () => {
  const { player, sources, given, wait } = stage(60);
  const plays: [url: string, until: number][] = [
    ["land", 25],
    ["slow", 26],
    ["boss", 30],
    ["fight", 40],
    ["land", 50],
    ["land", 60],
  ];
  await wait(0);
  for (const [url, until] of plays) {
    const voice = player.start(play(url), nothing);
    await wait(until);
    voice.stop();
  }
  expect(given).toEqual(["slow given up"]);
  expect(sources.map(({ name, from }) => [name, from])).toEqual([
    ["land", 0],
    ["boss", 0],
    ["fight", 0],
    ["land", 25],
    ["land", 0], // switched off and on
  ]);
});

test("a way and its two kinds of fights are computed once, however often they change", async () => {
  const { player, ordered, wait } = stage(60);
  for (const [at, url] of ["way", "fight", "way", "fray", "way", "fight"].entries()) {
    const voice = player.start(play(url), nothing);
    await wait((at + 1) * 10);
    voice.stop();
  }
  expect(ordered).toEqual(["way", "fight", "fray"]);
});

test("from one page to the next, what lies below both is neither heard nor computed", async () => {
  const { player, sources, ordered, wait } = stage(60);
  for (const [at, page] of ["camp", "guild", "camp", "camp"].entries()) {
    player.start(play("land"), nothing).stop();
    const voice = player.start(play(page), nothing);
    await wait((at + 1) * 10);
    voice.stop();
  }
  expect(ordered).toEqual(["camp", "guild"]);
  expect(sources.map(({ name, from }) => [name, from])).toEqual([
    ["camp", 0],
    ["guild", 0],
    ["camp", 10],
    ["camp", 20],
  ]);
});
