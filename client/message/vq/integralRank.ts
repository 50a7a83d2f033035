/** A line of a score ranking, as it is shown. */
export class cIntegralRank {
  nickname = "";
  score = 0;
  headUrl = "";
  headIcon = 0;
  rank = 0;
  index = 0;
  ID = 0;
}

/** As the server stores it. */
export class cIntegralRankDB {
  username = "";
  score = 0;
  index = 0;
  other = 0;
  tempID = "";
  time = 0; // breaks ties
  power = "";
  dabiao: Record<string, number> = {}; // reward rows whose threshold is reached
  batch = 0;
}
