/*
 * Starts the game for two kinds of player and checks which pushed messages end in a console
 * warning.
 */
import { expect, test, vi } from "vitest";
import { eCmdType } from "../client/message/commands";
import { eTeamtype } from "../client/message/enums";
import { play } from "./bench";
import { startOnMainScreen } from "./mainScreen";
import { PLAYERS } from "./tapper";

test.each(["created", "member"] as const)(
  "all that a %s player is told as he comes in is heard, and what nobody hears is named",
  async (name) => {
    // Set before the start, so that a message unheard while he comes in would lengthen the list
    // and fail the test.
    const warnings = vi.spyOn(console, "warn");
    const { player } = await startOnMainScreen({ ...PLAYERS[name] });
    player.push(eCmdType.teamDismiss, { numbers: [eTeamtype.unionBoss] });
    await play();
    const named = warnings.mock.calls.flat().filter((text) => `${text}`.startsWith("nobody hears"));
    expect(named).toEqual(["nobody hears teamDismiss"]);
  },
);
