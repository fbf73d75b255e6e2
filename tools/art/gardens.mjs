// Draws the gardens behind the board: content/backgrounds/garden-*.svg (node tools/art/gardens.mjs).
// Flowers and trees come from town.svg, so that everything belongs to one world. The gardens are calm and out of focus. An upright screen shows x 660 to 1740.
import {writeFileSync,readFileSync} from 'fs';
const folder=new URL('../../content/backgrounds/',import.meta.url).pathname;
const town=readFileSync(folder+'town/town.svg','utf8');
const n=x=>+x.toFixed(1);

function garden(name,comment,look){
  let seed=11; const rnd=(a=1,b)=>{seed=(seed*16807)%2147483647;const r=seed/2147483647;return b===undefined?r*a:a+r*(b-a)}, pick=a=>a[Math.floor(rnd(a.length))];
  const I=name+'-';
  const take=ids=>ids.map(id=>{const m=town.match(new RegExp(`    <(g|radialGradient|linearGradient|filter) id="town-${id}"[\\s\\S]*?\\n(?=    <(?:g|radialGradient|linearGradient|filter|path|!--) ?|  </defs>)`));if(!m)throw id;return m[0].split('\n').filter(l=>!/^\s*<(circle|ellipse)[^>]*filter=/.test(l)).join('\n').replaceAll('town-',I)}).join('');
  const stops=list=>list.map(([at,c])=>`<stop offset="${at}" stop-color="${c}"/>`).join('');
  const put=(id,x,y,s,c)=>`      <use href="#${I}${id}" transform="translate(${n(x)} ${n(y)}) scale(${n(s*100)/100})"${c?` color="${c}"`:''}/>\n`;
  const strew=(id,x,y,s,c)=>`      <use href="#${I}${id}" transform="translate(${n(x)} ${n(y)}) rotate(${n(rnd(360))}) scale(${n(s*100)/100})"${c?` color="${c}"`:''}/>\n`;

  // far trees, then hedges on both sides
  let trees='',hedge='',flowers='',top='',bokeh='';
  [[60,800,2.6],[300,790,2.2],[520,780,2.4],[760,770,2],[930,770,1.9],[1090,765,1.6],[1330,765,1.6],[1480,770,2],[1580,775,1.8],[1720,780,2.1],[1930,790,2.5],[2150,790,2.2],[2360,800,2.6]]
    .forEach(([x,y,s],i)=>trees+=put(look.trees[i%look.trees.length],x,y,s));
  [[40,1060,3.4],[330,1090,3.6],[520,1100,3.2],[760,1060,2.5],[930,1010,1.9],[1460,1010,1.9],[1640,1060,2.5],[1900,1100,3.2],[2090,1090,3.6],[2370,1060,3.4],[610,1330,3.4],[280,1350,3.8],[0,1330,3.8],[1790,1330,3.4],[2110,1350,3.8],[2400,1330,3.8]]
    .forEach(([x,y,s],i)=>hedge+=put(i>9||s<2.6?'bush':look.hedge[i%look.hedge.length],x,y,s));

  // beds in the lower corners
  const spots=[[700,1760,1.3],[800,1870,1.5],[640,1880,1.6],[940,1930,1.2],[560,1700,1.5],[430,1820,1.8],[300,1690,1.5],[180,1830,1.8],[40,1720,1.7],[1700,1750,1.3],[1610,1870,1.5],[1770,1880,1.6],[1460,1930,1.2],[1850,1700,1.5],[1980,1820,1.8],[2110,1690,1.5],[2230,1830,1.8],[2370,1720,1.7],[870,1790,.9],[1530,1800,.9]];
  for(const [x,y,s] of spots) for(let i=0;i<5;i++) flowers+=strew('leaf-shape',x,y,s*1.1);
  spots.forEach(([x,y,s],i)=>{const [id,c]=look.beds[(i*5+2)%look.beds.length];flowers+=put(id,x,y,s*(id==='daisy'?1.5:.9),c)});

  // a garland that sags from corner to corner of every screen width
  const hang=i=>{const x=i*2400/44,t=Math.abs(x-1200)/1200;return [x,-46+150*Math.pow(t,1.5)+14*Math.sin(i*1.7)]};
  for(let i=0;i<=44;i++) for(let k=0;k<2;k++) top+=strew('leaf-shape',hang(i)[0],hang(i)[1]+10,rnd(.6,.95));
  for(let i=0;i<=44;i++){const [id,c]=look.garland[i%look.garland.length];top+=put(id,...hang(i),(i%3?.55:.8)*(id==='daisy'?1.5:1),c)}
  for(let i=0;i<look.specks;i++) bokeh+=`      <circle cx="${n(rnd(2400))}" cy="${n(rnd(150,1850))}" r="${n(rnd(12,58))}" fill="${pick(look.light)}" opacity="${n(rnd(1,2.8))/10}"/>\n`;

  writeFileSync(`${folder}${name}.svg`,`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 2400 1920" data-quality="90">
  <!-- ${comment} -->
  <defs>
    <linearGradient id="${I}air" x1="0" y1="0" x2="0" y2="1">${stops(look.air)}</linearGradient>
    <linearGradient id="${I}lawn" x1="0" y1="0" x2="0" y2="1">${stops(look.lawn)}</linearGradient>
    <linearGradient id="${I}path" x1="0" y1="0" x2="0" y2="1">${stops(look.path)}</linearGradient>
    <radialGradient id="${I}sun" cx=".5" cy=".5" r=".5"><stop offset="0" stop-color="${look.sun}"/><stop offset=".3" stop-color="${look.sun}" stop-opacity=".55"/><stop offset="1" stop-color="${look.sun}" stop-opacity="0"/></radialGradient>
    <filter id="${I}far" x="-5%" y="-10%" width="110%" height="120%"><feGaussianBlur stdDeviation="13"/></filter>
    <filter id="${I}mid" x="-5%" y="-10%" width="110%" height="120%"><feGaussianBlur stdDeviation="10"/></filter>
    <filter id="${I}close" x="-5%" y="-10%" width="110%" height="120%"><feGaussianBlur stdDeviation="7"/></filter>
${take(['petal','ball','leaf','gold','puff-tree','puff-pine','puff-pink','tree','blossom-tree','bush','cypress','petal-shape','peony','floret','hydrangea','daisy','leaf-shape'])}  </defs>
  <rect width="2400" height="1920" fill="url(#${I}air)"/>
  <g filter="url(#${I}far)">
${look.sky??''}${trees}  </g>
  <!-- lawn, what leads through it, hedges -->
  <g filter="url(#${I}mid)">
      <path d="M-60 780Q1200 640 2460 780V1980H-60Z" fill="url(#${I}lawn)"/>
${look.ground(I)}${hedge}  </g>
  <!-- flower beds, and what hangs in from above -->
  <g filter="url(#${I}close)">
${flowers}  </g>
  <g filter="url(#${I}close)">
${top}  </g>
${look.over??''}  <!-- light from the upper left, and specks of it -->
  <circle cx="760" cy="260" r="1100" fill="url(#${I}sun)" opacity="${look.glow}"/>
  <g>
${bokeh}  </g>
</svg>
`)}

const lane=I=>`      <path d="M1170 770Q1180 900 1110 1130Q1000 1400 900 1980H1500Q1400 1400 1290 1130Q1230 900 1230 770Z" fill="url(#${I}path)"/>\n`;

garden('garden-roses','The rose garden in the morning',{
  air:[[0,'#9AD6F5'],[.22,'#DDF1F0'],[.36,'#FFF0D8']], lawn:[[0,'#D2EDA2'],[.4,'#8FD08C'],[1,'#4FA57F']], path:[[0,'#FFF6E2'],[1,'#F3CDB4']],
  sun:'#FFFDEE', glow:.75, light:['#FFF9E0','#FFFFFF','#FFE3DA'], specks:40, ground:lane,
  trees:['tree','blossom-tree','tree','tree','blossom-tree','tree','tree','cypress','cypress'], hedge:['tree','cypress','blossom-tree','tree','cypress','bush','bush','blossom-tree','cypress','tree'],
  beds:[['peony','#F0557C'],['peony','#FFB9B4'],['peony','#FFF1DE'],['peony','#FF8FA6'],['peony','#FFB169'],['peony','#FFD3C8']],
  garland:[['peony','#F0557C'],['peony','#FFB9B4'],['peony','#FFF1DE'],['peony','#FF8FA6'],['peony','#FFB169'],['peony','#FFD3C8']],
});

// rows of lavender that run to the horizon
const rows=I=>[-5,-4,-3,-2,-1,1,2,3,4,5].map(i=>{const a=1200+i*70,b=1200+i*330,w=i*i<2?60:90;return `      <path d="M${a-8} 760L${b-w} 1980H${b+w}L${a+8} 760Z" fill="${i%2?'#A98AE0':'#8C74D2'}"/><path d="M${a-4} 760L${b-w*.55} 1980H${b+w*.1}L${a+2} 760Z" fill="#CDB4F4"/>\n`}).join('');
garden('garden-lavender','The lavender fields at noon, a cool and clear light',{
  air:[[0,'#7CC0F2'],[.2,'#CFEBFA'],[.36,'#FFF6E0']], lawn:[[0,'#DCEFB4'],[.4,'#A8D69A'],[1,'#5FAE92']], path:[[0,'#FFF6E2'],[1,'#F3CDB4']],
  sun:'#FFFFFF', glow:.8, light:['#FFFFFF','#F1E6FF','#FFF9E0'], specks:34, ground:rows,
  trees:['cypress','cypress','tree','cypress','tree','cypress','cypress','tree'], hedge:['cypress','tree','cypress','bush','bush','bush','bush','cypress','tree','cypress'],
  beds:[['hydrangea','#A99BF0'],['daisy','#FFFFFF'],['hydrangea','#8FB4F6'],['peony','#FFF6EA'],['hydrangea','#C9A4F2'],['daisy','#FFF1C4']],
  garland:[['hydrangea','#A99BF0'],['peony','#FFFFFF'],['daisy','#FFFFFF'],['hydrangea','#8FB4F6'],['peony','#F3DDFB'],['daisy','#FFF1C4']],
});

// paper lanterns over a pond
const pond=I=>`      <path d="M700 880Q1200 800 1700 880Q1960 1040 1860 1300Q1700 1620 1200 1640Q700 1620 540 1300Q440 1040 700 880Z" fill="#FFD9B0"/><path d="M730 900Q1200 826 1670 900Q1900 1050 1810 1290Q1660 1590 1200 1606Q740 1590 590 1290Q500 1050 730 900Z" fill="url(#${I}path)"/>\n`
  +[[880,1010,240],[1380,1090,300],[1000,1260,360],[1420,1400,260],[900,1470,220]].map(([x,y,w])=>`      <rect x="${x-w/2}" y="${y}" width="${w}" height="16" rx="8" fill="#FFE9C8" opacity=".55"/>\n`).join('');
const lanterns=[[180,330,1.2],[430,250,.9],[700,360,1.1],[930,230,.8],[1470,230,.8],[1700,360,1.1],[1970,250,.9],[2220,330,1.2]].map(([x,y,s])=>`      <g transform="translate(${x} ${y}) scale(${s})"><path d="M0 -400V-62" stroke="#8A4A6E" stroke-width="5"/><circle r="190" fill="url(#garden-lanterns-sun)"/><ellipse rx="62" ry="70" fill="#FFB65C"/><ellipse rx="40" ry="62" fill="#FFE7A6"/><rect x="-26" y="-78" width="52" height="14" rx="6" fill="#B0587C"/><rect x="-26" y="64" width="52" height="14" rx="6" fill="#B0587C"/></g>\n`).join('');
garden('garden-lanterns','The pond in the evening, when the lanterns are lit',{
  air:[[0,'#6A6FC8'],[.2,'#C58AD0'],[.33,'#FFB9A0'],[.42,'#FFE0B0']], lawn:[[0,'#C9C98A'],[.35,'#6FA88C'],[1,'#35707E']], path:[[0,'#FFC9B4'],[.4,'#C795CE'],[1,'#6470C0']],
  sun:'#FFE3A8', glow:.5, light:['#FFE9A8','#FFD0A0','#FFF6D8'], specks:56, ground:pond,
  trees:['blossom-tree','tree','blossom-tree','cypress','blossom-tree','tree'], hedge:['blossom-tree','tree','blossom-tree','bush','bush','bush','bush','blossom-tree','tree','blossom-tree'],
  beds:[['peony','#F0708A'],['hydrangea','#B7A0F0'],['peony','#FFC9A0'],['peony','#E0567A'],['peony','#FFE3C8'],['hydrangea','#E09AD8']],
  garland:[['peony','#F0708A'],['peony','#FFC9A0'],['hydrangea','#B7A0F0'],['peony','#FFE3C8'],['peony','#E0567A']],
  over:`  <rect width="2400" height="1920" fill="#4A3A9A" opacity=".24"/>\n  <g filter="url(#garden-lanterns-close)">\n${lanterns}  </g>\n`,
});

const flowers=(...list)=>({beds:list,garland:list});
const band=(y,fill)=>`      <path d="M-60 ${y}Q600 ${y-70} 1200 ${y}T2460 ${y}V1980H-60Z" fill="${fill}"/>\n`;

garden('garden-cove','Dunes above the cove at noon',{
  air:[[0,'#4FB6F0'],[.24,'#BFEBFA'],[.38,'#F2FDFF']], lawn:[[0,'#58D0DC'],[.3,'#7FE3D8'],[1,'#B8F2DE']], path:[[0,'#FFF6DA'],[1,'#F5D29E']],
  sun:'#FFFFFF', glow:.8, light:['#FFFFFF','#DDFBFF'], specks:36, ground:I=>band(1130,'#FFFFFF')+band(1170,`url(#${I}path)`),
  trees:['bush'], hedge:['bush'], ...flowers(['peony','#FF8A70'],['daisy','#FFFFFF'],['peony','#FFD0B8'],['hydrangea','#7FD4F0'],['peony','#FF6F7F']),
});

const vines=I=>lane(I)+[-4,-3,-2,2,3,4].map(i=>`      <path d="M${1200+i*80-9} 770L${1200+i*340-70} 1980h140L${1200+i*80+9} 770Z" fill="${i%2?'#C8653A':'#D9952E'}"/>\n`).join('');
garden('garden-vineyard','The vineyard on a golden afternoon in autumn',{
  air:[[0,'#F6C27A'],[.2,'#FFE2A8'],[.36,'#FFF4D6']], lawn:[[0,'#F2DC8E'],[.4,'#D8BE66'],[1,'#A8904E']], path:[[0,'#FFEFD0'],[1,'#E8AE86']],
  sun:'#FFF2C4', glow:.8, light:['#FFE9A8','#FFD28A'], specks:44, ground:vines, trees:['cypress','tree','cypress'], hedge:['cypress','bush','tree'],
  ...flowers(['hydrangea','#A8407A'],['peony','#F2953C'],['peony','#C23A52'],['daisy','#FFE08A'],['hydrangea','#7E4AA8']),
  over:`  <rect width="2400" height="1920" fill="#F2953C" opacity=".16"/>\n`,
});

garden('garden-snow','The frozen lake in the pink of a winter dawn',{
  air:[[0,'#A8B8F0'],[.2,'#F0C8E4'],[.36,'#FFEAE4']], lawn:[[0,'#FFFFFF'],[.4,'#EAF0FF'],[1,'#BCCCF2']], path:[[0,'#F6DDF0'],[.4,'#B8DDF6'],[1,'#86B8E8']],
  sun:'#FFF0F0', glow:.7, light:['#FFFFFF'], specks:120, ground:I=>pond(I).replace('#FFD9B0','#FFFFFF'), trees:['cypress'], hedge:['cypress'],
  ...flowers(['peony','#FFFFFF'],['peony','#D23A5A'],['hydrangea','#DDEBFF'],['daisy','#FFFFFF']),
  over:`  <rect width="2400" height="1920" fill="#E6EEFF" opacity=".3"/>\n`,
});

const ribs=[260,620,980,1340].map(r=>`      <path d="M${1200-r} 800A${r} ${r*.5+330} 0 0 1 ${1200+r} 800" fill="none" stroke="#E8C070" stroke-width="22"/>\n`).join('');
garden('garden-palms','Under the glass of the palm house, while it rains',{
  air:[[0,'#8CC8C4'],[.22,'#C4E8DC'],[.36,'#EAF8E4']], lawn:[[0,'#A8E0A0'],[.4,'#4FB884'],[1,'#1F8670']], path:[[0,'#FFEFD8'],[1,'#E8B898']],
  sun:'#F2FFF0', glow:.55, light:['#EAFFF6','#FFE4F6'], specks:50, ground:lane, sky:ribs, trees:['tree'], hedge:['tree','bush'],
  ...flowers(['peony','#E070C8'],['peony','#FFFFFF'],['hydrangea','#C890F0'],['peony','#FFB0DC'],['daisy','#FFE070']),
});

const bursts=[[520,330,'#FF9AC8'],[900,220,'#FFE08A'],[1500,260,'#9ADCFF'],[1900,380,'#FFE08A']].map(([x,y,c])=>
  `      <circle cx="${x}" cy="${y}" r="110" fill="none" stroke="${c}" stroke-width="110" stroke-dasharray="22 35.6"/>\n`).join('');
const stairs=I=>[0,1,2,3,4,5,6,7].map(i=>`      <rect x="${1080-i*60}" y="${800+i*150}" width="${240+i*120}" height="136" rx="20" fill="url(#${I}path)"/>\n`).join('');
garden('garden-castle','The castle stairs in the blue hour, with fireworks',{
  air:[[0,'#3A3A9A'],[.22,'#6A5CC4'],[.38,'#C0A0E4']], lawn:[[0,'#8CA8C8'],[.4,'#5880A8'],[1,'#3A4E8A']], path:[[0,'#FFF0D8'],[1,'#B8A8DC']],
  sun:'#FFF0C8', glow:.3, light:['#FFF0C8','#E4E0FF'], specks:64, ground:stairs, sky:bursts, trees:['cypress','tree'], hedge:['cypress','bush'],
  ...flowers(['peony','#FFF0D8'],['hydrangea','#9A78E8'],['peony','#E4E0F6'],['peony','#B070D8']),
  over:`  <rect width="2400" height="1920" fill="#3A2E9A" opacity=".26"/>\n`,
});
