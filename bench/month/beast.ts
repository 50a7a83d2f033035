/** The mythical beast: woken by eight deeds, then fed. */
import { eCmdType } from "../../client/message/commands";
import { nextStep } from "../../client/src/module/VQMythicalAnimals/rules/stages";
import { VQMythicalAnimalsUnlockTbl } from "../../client/src/tbl";
import { beastOf } from "../../server/features/beast/state";
import type { Phone } from "./Phone";

/**
 * The stage decides the path: a beast at stage 0 must be woken first, any other goes straight to
 * the feeding.
 */
export function raiseBeast(phone: Phone): void {
  const { dogzMsg } = phone.data;
  if (dogzMsg.stage === 0) {
    for (const { id } of VQMythicalAnimalsUnlockTbl.getAllCfg())
      if (!beastOf(phone.player).task.includes(id)) phone.ask(eCmdType.dogzTask, [id]);
    // If the waking is refused the visit ends here, and nothing is fed.
    if (!phone.ask(eCmdType.dogzActive)) return;
  }
  // Level and next step are looked up again each round, because an accepted request changes what
  // the following one must name.
  for (;;) {
    const level = beastOf(phone.player).stagelevel;
    const next = nextStep(dogzMsg.stage, level);
    if (!next || !phone.affords(next.cost)) break;
    if (!phone.ask(eCmdType.dogzLv, [dogzMsg.stage, level])) break;
  }
  while (phone.ask(eCmdType.dogzAwake, [1]));
  while (phone.ask(eCmdType.dogzBlood, [1, 1, 1]));
}
