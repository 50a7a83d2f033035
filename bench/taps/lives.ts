/** A process that plays lives of the tapper. It is told a seed, and tells what that life has met. */
import "../../testing/navigator";
import { startOnMainScreen } from "../../testing/mainScreen";
import { type Haunt, HAUNTS } from "../../testing/haunts";
import { PLAYERS, type TapFault, tapAtRandom, VETERAN } from "../../testing/tapper";
import type { StartOptions } from "../../testing/startGame";
import { inReach, type Reach, reached, watchRequests } from "./reach";
import { finishTest } from "./testRunner";
import { worldOf } from "./world";

export interface Order {
  seed: number;
  taps: number;
  /** So many of the last moves are told with a fault. */
  told?: number;
}

export interface Life {
  faults: TapFault[];
  reached: Reach;
  inReach: Reach;
}

const SERVER_DAYS = 100; // the activities of a server's first hundred days all differ

const players: StartOptions[] = Object.values(PLAYERS);
const haunts = Object.values(HAUNTS);

interface Start {
  player: StartOptions;
  haunt?: Haunt;
}

/** Every second life is spent in and around one feature. */
function startOf(seed: number): Start {
  const turn = seed >> 1;
  if (seed % 2) return { player: players[turn % players.length] };
  const haunt = haunts[turn % haunts.length];
  const { prepare, ...player } = haunt;
  return {
    haunt,
    player: {
      ...{ ...VETERAN, inGuild: true, friends: 8 },
      ...player,
      prepare(own, server) {
        VETERAN.prepare(own);
        prepare?.(own, server);
      },
    },
  };
}

async function play(order: Order): Promise<TapFault[]> {
  const { seed } = order;
  const { player, haunt } = startOf(seed);
  const game = await startOnMainScreen({
    ...player,
    serverDay: 1 + ((seed * 11) % SERVER_DAYS),
    store: worldOf(seed),
    prepare(own, server) {
      server.chance.seed(seed);
      watchRequests(server);
      player.prepare?.(own, server);
    },
  });
  const faults = await tapAtRandom(game, { ...order, haunt });
  await finishTest();
  return faults;
}

process.on("message", (order: Order) => {
  const broken = (failure: Error): TapFault[] => [
    { seed: order.seed, move: 0, what: `the life broke off: ${failure.stack}`, moves: [] },
  ];
  void play(order)
    .catch(broken)
    .then((faults) => process.send?.({ faults, reached, inReach } satisfies Life));
});
