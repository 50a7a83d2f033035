/** A process that plays lives of the tapper. It is told a seed, and tells what that life has met. */
import "../../testing/navigator";
import { startOnMainScreen } from "../../testing/mainScreen";
import { PLAYERS, type TapFault, tapAtRandom } from "../../testing/tapper";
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

const players = Object.values(PLAYERS);

async function play(order: Order): Promise<TapFault[]> {
  const { seed } = order;
  const { prepare, ...player } = { prepare: undefined, ...players[seed % players.length] };
  const game = await startOnMainScreen({
    ...player,
    serverDay: 1 + ((seed * 11) % SERVER_DAYS),
    store: worldOf(seed),
    prepare(own, server) {
      server.chance.seed(seed);
      watchRequests(server);
      prepare?.(own, server);
    },
  });
  const faults = await tapAtRandom(game, order);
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
