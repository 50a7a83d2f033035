import { eCmdType, toJson } from "../../client/message/commands";
import {
  GetOtherDataC2GS,
  GetOtherDataGS2C,
  OtherDataGS2C,
} from "../../client/message/game/OtherDataGS2C";
import { cFriendData, partnerDataBase } from "../../client/message/vq/friendData";
import type { GameServer } from "../GameServer";
import { playerState } from "../state";
import { Refused, refuse } from "../refuse";

/** More than any screen shows at once. */
const MOST_ASKED = 20;

/** The user names of those who have asked to be his friend. */
const applicants = playerState("friendApplicants", () => new Set<string>());

/** What a player's card asks about him, and of him. */
export function otherPlayers(server: GameServer): void {
  const named = (username: string) => server.findPlayer(username) ?? refuse(Refused.NoSuchPlayer);

  server.onRecord(GetOtherDataC2GS, (player, { usernameArr, z7z8Str }) => {
    if (usernameArr.length > MOST_ASKED) refuse(Refused.BadRequest);
    const otherDataArr = usernameArr.map((name) => new OtherDataGS2C().copydata(named(name).data));
    player.send(GetOtherDataGS2C.with({ otherDataArr, z7z8Str }));
  });

  server.onCommand(eCmdType.friendPartnerData, (_player, [source], [username]) => {
    const { vq_partner, nickname } = named(username).data;
    const dog = filled(new partnerDataBase(), vq_partner);
    return { numbers: [source], texts: [username, toJson(dog), nickname] };
  });

  server.onCommand(eCmdType.applyFriend, (player, _value, [username]) => {
    const other = named(username);
    if (other === player) refuse(Refused.BadRequest);
    const { data } = player;
    if (!applicants(other).has(data.username)) {
      applicants(other).add(data.username);
      const applicant = filled(new cFriendData(), { ...data, lv: data.shipGrade });
      other.push(eCmdType.applyFriendInfo, { texts: [toJson(applicant)] });
    }
    return { texts: [username] };
  });

  // This server has no guilds to find.
  server.onCommand(eCmdType.unionFind, () => ({ texts: [""] }));
}

/** Takes the fields that the plain record has, and no others. */
function filled<T extends object>(record: T, source: object): T {
  const shared = Object.entries(source).filter(([name]) => Object.hasOwn(record, name));
  return Object.assign(record, Object.fromEntries(shared));
}
