/** What a guild adds to its members' attributes: one line of growth for all of its features. */
import { GrowthLine } from "../../../client/message/enums";
import { type AttrList, sumProps } from "../../../client/src/module/VQProp/attributes";
import { setLineProps } from "../../../client/src/module/VQProp/growthLines";
import { refreshPower } from "../../players";
import type { Player } from "../../Player";
import { playerState } from "../../state";

const givenTo = playerState("guildProps", () => ({ bySource: {} as Record<string, AttrList> }));

/** `source` names the feature; each call replaces what it gave before. */
export function setGuildProps(player: Player, source: string, props: AttrList): void {
  if (keepGuildProps(player, source, props)) refreshPower(player);
}

/** The same for a hook of `onPower`. True when they have changed. */
export function keepGuildProps(player: Player, source: string, props: AttrList): boolean {
  const { bySource } = givenTo(player);
  if (JSON.stringify(bySource[source] ?? []) === JSON.stringify(props)) return false;
  bySource[source] = props;
  setLineProps(GrowthLine.Guild, player.data, sumProps(Object.values(bySource)));
  return true;
}
