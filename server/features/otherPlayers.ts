import {
  GetOtherDataC2GS,
  GetOtherDataGS2C,
  OtherDataGS2C,
} from "../../client/message/game/OtherDataGS2C";
import type { GameServer } from "../GameServer";
import { Refused, refuse } from "../refuse";
import { catchUpResidents } from "../residents/hours";

/** More than any screen shows at once. */
const MOST_ASKED = 20;

/** What a player's card asks about him, and of him. */
export function otherPlayers(server: GameServer): void {
  const named = (username: string) => server.findPlayer(username) ?? refuse(Refused.NoSuchPlayer);

  server.onRecord(GetOtherDataC2GS, (player, { usernameArr, z7z8Str }) => {
    if (usernameArr.length > MOST_ASKED) refuse(Refused.BadRequest);
    catchUpResidents(server);
    const otherDataArr = usernameArr.map((name) => new OtherDataGS2C().copydata(named(name).seen));
    player.send(GetOtherDataGS2C.with({ otherDataArr, z7z8Str }));
  });
}
