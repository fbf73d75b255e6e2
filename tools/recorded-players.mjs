// Invents the recorded players whose days the rivals in the daily rush's 28-day leaderboard repeat: node tools/recorded-players.mjs
import {writeFileSync} from 'fs';

const PLAYERS = 200, DAYS = 28;
// Points of a day, by the number of goals that were reached.
const TOTALS = [0, 10, 20, 40, 60, 90, 140];

let state = 20240805;
const random = () => (state = state * 16807 % 2147483647) / 2147483647;

// Makes one player's days. The higher the keenness (0 to 1), the more often the player comes, and the more goals are reached.
function invent(keenness) {
  const days = [];
  for (let day = 0; day < DAYS; day++) {
    const isWeekend = day % 7 >= 5;
    if (random() > .2 + .76 * keenness + (isWeekend ? .1 : 0)) continue;
    const goals = Math.round(1 + 5.2 * keenness + 3 * (random() - .5));
    days.push([day, TOTALS[Math.max(1, Math.min(TOTALS.length - 1, goals))]]);
  }
  return days;
}

const sum = days => days.reduce((total, [, points]) => total + points, 0);
const players = Array.from({length: PLAYERS}, (_, i) => invent(i / (PLAYERS - 1))).sort((a, b) => sum(b) - sum(a));
const bytes = [PLAYERS & 255, PLAYERS >> 8, 0, 0, ...players.flatMap(days => [days.length, ...days.flatMap(([day, points]) => [day, points & 255, points >> 8])])];
const lines = Buffer.from(bytes).toString('base64').match(/.{1,152}/g).join('\n  ');
writeFileSync(new URL('../content/events/rush/recorded-players.xml', import.meta.url),
  `<!-- Written by tools/recorded-players.mjs -->\n<RecordedPlayers Base64="\n  ${lines}"/>\n`);
console.log('Totals, from the best in tenths:', players.filter((_, i) => i % (PLAYERS / 10) == 0).map(sum).join(' '));
