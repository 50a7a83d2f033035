import { afterEach, expect, test } from "vitest";
import { zvCfg } from "../client/cfg/zvCfg";
import { trials } from "../client/src/debug/trials";
import { DC } from "../client/src/manager/DataCenter";
import {
  canTap,
  Chance,
  findNodes,
  NodeEvent,
  placeOfText,
  stage,
  tap,
  textsOnScreen,
} from "../engine";
import { play } from "./bench";
import { startOnMainScreen } from "./mainScreen";

const MOVES = 250;
/** Where a player taps who wants to get rid of a window that has no button. */
const BLANK = [540, 2100] as const;

afterEach(() => void (zvCfg.debugLayer = undefined));

const tappable = () =>
  findNodes((node) => node.hasListener(NodeEvent.CLICK) && node.width > 0).filter(canTap);

test.each([
  { who: "seasoned", seed: 1 },
  { who: "created", seed: 2 },
] as const)(
  "a $who player who taps at random on a failing line meets no fault, and finds back",
  async ({ who, seed }) => {
    const { network, player } = await startOnMainScreen({ player: who });
    const chance = new Chance().seed(seed);
    const openers = [trials.提示, trials.弹窗, trials.飘字].flatMap((tab) => Object.values(tab));

    for (let move = 0; move < MOVES; move++) {
      const roll = chance.random();
      const targets = tappable();
      if (roll < 0.01) network.cut();
      else if (roll < 0.12) void chance.pick(openers)();
      else if (roll < 0.3 || targets.length === 0)
        stage.input.tap(chance.int(0, stage.width), chance.int(0, stage.height));
      else tap(chance.pick(targets));
      await play(chance.pick([17, 17, 100, 400]));
    }

    await play(3000);
    for (let tries = 0; !placeOfText(/^(探宝|停下)$/); tries++) {
      expect(tries, `stuck on: ${textsOnScreen().join(" | ")}`).toBeLessThan(150);
      const targets = tappable();
      const ways = targets.filter(({ name }) => /close|back|skip|cancel|mask/i.test(name));
      if (targets.length > 0) tap(chance.pick(ways.length > 0 && tries % 3 ? ways : targets));
      else stage.input.tap(...BLANK);
      await play(400);
    }
    await play(500);
    expect(DC.selfVo.currency).toEqual(player.data.currency);
  },
);
