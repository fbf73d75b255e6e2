// Recolours the endless offer's sky, balloons and button for each season: content/events/offer/art (node tools/art/offer-skins.mjs).
import {writeFileSync,readFileSync} from 'fs';
const folder=new URL('../../content/events/offer/art/',import.meta.url);
const read=name=>readFileSync(new URL(name+'.svg',folder),'utf8'), write=(name,text)=>writeFileSync(new URL(name+'.svg',folder),text);

// Changes the hue and depth of all rose tones. Cream, wood and gold keep their colours.
const dye=(text,hue,saturation,lift)=>text.replace(/#[0-9A-F]{6}\b/gi,colour=>{
  const [r,g,b]=[1,3,5].map(i=>parseInt(colour.substr(i,2),16)/255), high=Math.max(r,g,b), low=Math.min(r,g,b);
  if(high!=r||b<=g||high-low<.15) return colour;
  const l=(high+low)/2*(1+lift), s=Math.min(1,saturation*(high-low)/(1-Math.abs(high+low-1)));
  const channel=n=>{const k=(n+hue/30)%12;return Math.round(255*(l-s*Math.min(l,1-l)*Math.max(-1,Math.min(k-3,9-k,1))))};
  return '#'+[0,8,4].map(n=>channel(n).toString(16).padStart(2,0)).join('');
});
const dyes={pumpkin:[26,1.3,-.08],night:[258,.45,-.55],blush:[335,1.2,.16]};
for(const [name,how] of Object.entries(dyes)){
  write('balloon-'+name,dye(read('balloon-rose'),...how));
  write('button-'+name,dye(read('button'),...how));
}

const places=[[760,330,1],[1640,340,.8],[1230,640,.6],[1180,1000,.9],[1690,1500,1],[720,1130,.7],[300,520,1.3],[2080,640,1.3],[180,1200,1],[2200,1250,1.1]];
const strewn=shape=>places.map(([x,y,k],i)=>`<g transform="translate(${x} ${y}) rotate(${i*37%40-20}) scale(${k})">${shape}</g>`).join('');
// Gives the sky new colours, and puts everything in it into another light.
function sky(name,colours,light,things){
  const own=new Map(['#3F8CEC','#62B8F8','#AEE0FC','#FBE4F0'].map((old,i)=>[old,colours[i]])), channel=(colour,i)=>parseInt(colour.substr(i,2),16);
  const lit=colour=>'#'+[1,3,5].map(i=>Math.round(channel(colour,i)*channel(light,i)/255).toString(16).padStart(2,0)).join('');
  write('background-'+name,read('background').replace(/#[0-9A-F]{6}\b/g,colour=>own.get(colour)??lit(colour)).replace('</svg>',things+'\n</svg>'));
}
const dusk='<linearGradient id="offer-background-dusk" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#1A1050" stop-opacity="0"/><stop offset="1" stop-color="#1A1050" stop-opacity=".75"/></linearGradient><rect y="1240" width="2400" height="680" fill="url(#offer-background-dusk)"/>';
const moon=(x,y)=>'<g data-once="true">'+[[230,.1],[180,.18],[130,1]].map(([r,o])=>`<circle cx="${x}" cy="${y}" r="${r}" fill="#FFF2C0" opacity="${o}"/>`).join('')
  +`<g fill="#F2D890"><circle cx="${x-44}" cy="${y-30}" r="24"/><circle cx="${x+50}" cy="${y+40}" r="32"/><circle cx="${x-20}" cy="${y+70}" r="14"/></g></g>`;
const bat='<path d="M0 -8L-9 -24L-14 -6Q-44 -34 -84 -10Q-64 -6 -60 12Q-46 0 -36 18Q-18 8 0 30Q18 8 36 18Q46 0 60 12Q64 -6 84 -10Q44 -34 14 -6L9 -24Z" fill="#4B2168" stroke="#31144A" stroke-width="4"/><circle cx="-6" r="3.5" fill="#FFE08A"/><circle cx="6" r="3.5" fill="#FFE08A"/>';
const tag='<path d="M-60 0L-28 -34H56V34H-28Z" fill="#FFD460" stroke="#B8780C" stroke-width="6"/><circle cx="-32" r="7" fill="#2A2058"/><g fill="none" stroke="#7A4A06" stroke-width="6"><circle cx="2" cy="-11" r="7"/><circle cx="32" cy="11" r="7"/><path d="M32 -19L2 19"/></g>';
const heart='<path d="M0 44Q-62 4 -50 -26Q-34 -54 0 -24Q34 -54 50 -26Q62 4 0 44Z" fill="#FF6E96" stroke="#D23A6E" stroke-width="5"/><path d="M-36 -16Q-34 -28 -22 -28" fill="none" stroke="#FFF" stroke-width="7"/>';
sky('halloween',['#2E1A6A','#6A34A0','#D86A8A','#FFB060'],'#C09CE0',moon(1220,760)+strewn(bat));
sky('black-friday',['#120E34','#241C58','#463480','#8A5C9A'],'#9078D8',dusk+strewn(tag));
sky('valentines',['#F070A0','#FF9CBC','#FFD0DC','#FFF0EC'],'#FFEEF4',strewn(heart));
