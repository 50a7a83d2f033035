/** The relic sites, as often as there are pieces of their map. */
import { eCmdType } from "../../client/message/commands";
import { FunctionOpenType, RelicsStep } from "../../client/message/enums";
import { UnlockTombC2GS } from "../../client/message/game/PlayModeMsg";
import { isLayerDone, SiteState, sitesFor } from "../../client/src/module/VQRelicsExplore/rules";
import type { Phone } from "./Phone";

export function searchRelics(phone: Phone): void {
  if (!phone.has(FunctionOpenType.RelicsExplore)) return;
  // The run is held once and read again by the inner loop, so the replies must be written into
  // this same object for the loop to end.
  const { tombData: run, cLv } = phone.data;
  // Without a site that can be explored this is undefined and nothing is sent.
  const site = sitesFor(cLv).find(({ state }) => state === SiteState.CanExplore);
  // Each unlocked site is walked to its end before the next unlock. A finished layer is left by
  // its gate.
  while (site && phone.send(UnlockTombC2GS.with({ tombId: site.cfg.id })))
    while (run.tombId)
      phone.ask(eCmdType.relicsForward, [isLayerDone(run) ? RelicsStep.Gate : RelicsStep.Forward]);
}
