// The roof above the town at sunset: sky, town and the round roof itself, and what its decorations share. x runs from -660 to 1740.
import {seed,rnd,times,each,sin,cos,lerp,pt,mix,lit,haze,M,defs,lin,rad,DOWN,body,round,path,line,oval,fade,at,blur,clip,stamp,poly,curve,trace,scatter,
  ring,tube,drum,turned,leafPath,leaf,thicket,glow,glint} from './shapes.mjs';

export const X=540, Y=1210, WIDE=690, R=ring(X,Y); // the terrace is a circle
export const TANGERINE=['#FFD890','#FF9830','#E45C1C','#983414'], MAGENTA=['#FF9CCC','#EC3C94','#AC1C74','#681050'], SLATE=['#A490E0','#6450A8','#3C2E78','#261A52'],
  STONE=['#FFF4D8','#FFD4AC','#D4909C','#8C4C70'], BRICK=['#FFA078','#DC6060','#9C3864','#602048'], TEAL=['#A0F0DC','#38B4B0','#20708C','#184060'],
  GREEN=['#1C3048','#1C5850','#38884C','#84B850','#E8E078'], DUSK='#34144C';
export const box=(x,y,w,h,fill,edge,k=2)=>path(`M${pt([x,y])}h${w}v${h}h${-w}Z`,fill,edge,k);
export const arch=(x,y,r,h)=>`M${x-r} ${y}v${r-h}a${r} ${r} 0 0 1 ${2*r} 0V${y}Z`;
export const arc=(on,r,from,to,h=0,k=25)=>trace(t=>on(r,lerp(from,to,t),h),k);
export const lamplight=()=>lin(['#FFF8C8','#FFB848'],DOWN);
export const shade=(x,y,a,b=a*.4)=>blur(5,.36,oval(x+a*.2,y+b*.25,a,b,DUSK));
// A thing that stands at (x, y). The sun is low and behind it, so its shadow comes towards the eye.
defs.set('dusk',`<filter id="@dusk" x="-15%" y="-30%" width="130%" height="160%"><feFlood flood-color="${DUSK}"/><feComposite in2="SourceAlpha" operator="in"/>
  <feGaussianBlur stdDeviation="3"/></filter>`);
export const stands=(x,y,k,s)=>`<g opacity=".3" filter="url(#@dusk)">${at(x,y,k,`<g transform="matrix(1 0 -.55 -.24 0 0)">${s}</g>`)}</g>`+at(x,y,k,s);
export const scale=(x,y,w,h,fill,edge)=>path(`M${pt([x-w/2,y-h])}v${(h*.55).toFixed(1)}c0 ${(h*.6).toFixed(1)} ${pt([w,h*.6])} ${pt([w,0])}v${(-h*.55).toFixed(1)}Z`,fill,edge,1.5);

// Bougainvillea: three papery bracts around a pale eye.
export const bract=(x,y,r,m=MAGENTA)=>stamp('bract-'+m[1].slice(1),()=>each(3,i=>path(leafPath(0,0,12,i*120-90,.85),lit(m,[.8,.42,.62][i]),m[2],1))+oval(0,0,1.8,1.8,'#FFF4C8'),x,y,r/10,rnd(-40,40));
export const blooms=(x,y,r,m=MAGENTA)=>{const v=Math.floor(rnd(0,2));return stamp(`blooms${v}-${m[1].slice(1)}`,()=>each(9,i=>leaf(cos(i*40)*15,sin(i*40)*12,rnd(17,24),i*40+rnd(-20,20),GREEN))
  +oval(0,0,21,17,m[3])+each(scatter(12,0,-2,22,17).reverse(),([u,w])=>bract(u,w,rnd(7.5,10),m)),x,y,r/30)};
export const bulb=(x,y,r)=>stamp('bulb',()=>glow(0,0,34,'#FFDC80',.8)+oval(0,0,9,9.5,rad(['#FFFFFF','#FFF6C0','#FFC850'],[.45,.45,.6]),M.gold[2],1.2),x,y,r/9);

// ---------- the sky
const cloud=(x,y,k,top='#C860B0',under='#FFC890')=>at(x,y,k,path('M-220 12Q-190-8-140-6Q-124-38-76-28Q-44-66 8-42Q56-56 84-22Q130-30 150-6Q200-8 230 12Q0 30-220 12Z',lin([top,mix(top,'#FF8C98',.7),under],DOWN))
  +line('M-196 13Q0 27 190 14','#FFE8B8',4,.8)+oval(110,42,120,6,under)+oval(-130,38,54,4,under));
const sky=()=>{seed(2);return box(-660,0,2400,700,lin([[0,'#40308C'],[.22,'#8840A4'],[.44,'#E4509C'],[.64,'#FF8068'],[.82,'#FFB050'],[1,'#FFD070']],DOWN))
  +each(46,()=>fade(rnd(.35,.9).toFixed(1),glint(rnd(-660,1740),rnd(10,230),Math.round(rnd(3,8)))))
  +glow(300,560,620,'#FFC058',.8)+fade(.1,each(7,i=>path(poly([[300,560],...[0,11].map(d=>[300+900*cos(186+i*26+d),560+900*sin(186+i*26+d)])]),rad([[0,'#FFF8D0'],[1,'#FFF8D0',0]],[300,560,620],true))))
  +glow(300,560,210,'#FFF4B0',1)+oval(300,560,82,82,lin(['#FFFFFC','#FFFCD0'],DOWN))};
const clouds=()=>cloud(-10,420,.8,'#E8609C')+cloud(560,230,.9,'#8C44A8','#FF98A0')+cloud(1040,400,.85)+cloud(-470,370,1.05)+cloud(1600,330,1)+cloud(-120,190,.7,'#7840A4','#F888A8')
  +oval(390,572,90,5,'#FFC078')+oval(180,520,90,5,'#FFC078');
const balloon=()=>at(250,424,.88,line('M-13 52L-9 72M13 52L9 72',M.wood[3],2)+oval(0,66,4,4.6,DUSK)+path('M-12 70H12L9 87H-9Z',body(M.wood),M.wood[3],2)
  +each([[66,M.rose],[44,M.cream],[18,M.rose]],([w,m],i)=>path(`M${-w/5} 54C${-w*1.3} 0 ${-w} -52 0-52C${w} -52 ${w*1.3} 0 ${w/5} 54Z`,body(m),i?null:m[3],2))+glow(0,50,22,'#FFE070',.9));

// ---------- the town: the farther a house is, the more it takes the colour of the air
const AIRS=['#E8789C','#CC68A0','#A858A0','#7C4494','#58347C','#40286C'], MIST=[.72,.54,.36,.24,.24,.3];
const WALLS=[STONE,['#FFE0C0','#FFB098','#C06888','#7C3C64'],['#FFE8D8','#E8B8D0','#9870B4','#5C3C80']], ROOFS=[BRICK,SLATE,TANGERINE,SLATE,MAGENTA,TEAL,BRICK];
const house=(x,y,k,v,depth)=>stamp(`house${v}-${depth}`,()=>{
  const dim=m=>haze(m,MIST[depth],AIRS[depth]),wall=dim(WALLS[v%3]),roof=dim(ROOFS[v]),h=96+v%3*16,low=depth>3?130:50;
  const window=(u,w)=>{const on=rnd()<.6;return (on&&depth>1?glow(u,w-12,24,'#FFC860',.5):'')+path(arch(u,w,7.5,24),on?'#FFE490':roof[3],wall[3],1.5)+(depth>2?line(`M${u} ${w}v-23m-7 12h14`,wall[3],1.2):'')};
  const floors=xs=>each(depth>3?5:3,j=>each(xs,u=>window(u,-h+42+j*40))),chimney=(u,w)=>box(u,w,15,30,round(dim(BRICK)),roof[3],1.5)+box(u-2,w-4,19,6,wall[1],roof[3],1.5);
  const tiles=(d,top)=>path(d,lin(roof.slice(0,3),[0,0,.9,.7]))+(depth>1?clip(d,line(each(6,j=>`M${-90+j%2*7} ${top+j*13}`+'q7 10 14 0'.repeat(13)),roof[2],1.5,.8)):'')+line(d,roof[3],2.2);
  if(v%2)return path(`M44 ${-h}l24-16V${low-10}H44Z`,mix(wall[2],wall[3],.5),wall[3],2)+box(-60,-h,104,h+low,lin([wall[1],wall[2]]),wall[3])+floors([-38,-8,22])+chimney(14,-h-78)
    +path(`M48 ${-h+4}L34 ${-h-56}L74 ${-h-14}Z`,roof[2],roof[3],2)+tiles(`M-68 ${-h+4}L-44 ${-h-56}H34L50 ${-h+4}Z`,-h-50)+line(`M-66 ${-h}L-44 ${-h-55}H32`,'#FFC890',2.5,.8)
    +path(arch(-8,-h-8,12,32),wall[1],wall[3],1.5)+path(arch(-8,-h-11,7,23),'#FFE490');
  return path(`M20 ${-h}l48-22V${low-10}H20Z`,mix(wall[2],wall[3],.4),wall[3],2)+path(`M-56 ${low}V${-h}l38-52 38 52V${low}Z`,lin([wall[0],wall[1],wall[2]]),wall[3],2)+floors([-35,-2])+oval(-18,-h-12,7,7,'#FFE490',wall[3],1.5)
    +tiles(`M-18 ${-h-58}L32 ${-h-78}L76 ${-h-18}L26 ${-h+6}Z`,-h-72)+chimney(26,-h-82)+tube(`M-61 ${-h+4}L-18 ${-h-56}L25 ${-h+4}`,4,roof)},x,y,k);
const river=t=>[300-980*t**1.5+90*sin(t*400)*(1-t),628+560*t], reach=t=>26+200*t;
const inRiver=(x,y,k)=>[0,60,120].some(up=>{const t=(y-up*k-628)/560;return t>0&&t<1.15&&Math.abs(x-river(t)[0])<reach(t)+36*k});
const water=()=>{const bank=d=>trace(t=>[river(t*1.2)[0]+d*reach(t*1.2),river(t*1.2)[1]],20),d=curve(bank(-1))+'L'+curve(bank(1).reverse()).slice(1)+'Z';
  return path(d,lin([[0,'#FFF4B0'],[.25,'#FFBC68'],[.6,'#F8708C'],[1,'#9C48A8']],DOWN),'#C87CA0',7)
    +each(70,(_,t)=>{const [x,y]=river(t);return line(`M${pt([x+rnd(-.7,.4)*reach(t),y])}h${(10+t*rnd(10,60)).toFixed()}`,'#FFF0C0',1.5+t*2,.65)})};
const bridge=(t,k)=>{const m=haze(STONE,.34,AIRS[2]);return at(...river(t),k,path('M-190 24V-26Q0-64 190-26V24H160a46 46 0 0 0-92 0H54a54 58 0 0 0-108 0H-68a46 46 0 0 0-92 0Z',lin([m[1],m[2]],DOWN),m[3],2.5)
  +tube('M-190-28Q0-66 190-28',6,m)+each([-150,-60,60,150],x=>line(`M${x} ${-46+Math.abs(x)/12}v-30`,SLATE[3],3)+bulb(x,-80+Math.abs(x)/12,6)),8)};
const boat=(x,y)=>at(x,y,1,oval(0,10,46,6,'#B8508C')+path('M-42-8H44Q30 12 0 12T-42-8Z',body(SLATE),SLATE[3],2)+path('M2-12V-84Q34-50 38-14ZM-4-14V-66Q-24-40-32-14Z',body(STONE),STONE[3],2));
const church=(x,y)=>{const wall=haze(STONE,.4,AIRS[1]),roof=haze(TEAL,.4,AIRS[2]);return at(x,y,1,box(-86,-70,172,110,round(wall),wall[3])+drum(0,-70,58,50,wall)+each([-36,-12,12,36],u=>path(arch(u,-62,6,28),'#FFE490'))
  +turned(0,-120,[[62,0],[56,42],[28,78],[10,88]],roof)+box(-9,-230,18,26,round(wall),wall[3])+path('M-13-230L0-262 13-230Z',roof[1],roof[3],2)
  +each([-104,104],u=>box(u-18,-120,36,160,round(wall),wall[3])+path(arch(u,-80,7,28),'#FFE490')+path(`M${u-23} -120L${u} -190L${u+23} -120Z`,round(roof),roof[3],2)))};
const castle=(x,y)=>at(x,y,.8,path('M-60 30V-26H60V30Z','#A858A4')+each([[-56,44],[-20,74],[18,58],[56,40]],([u,h])=>path(`M${u-11} 30V${-h}h-4l15-30 15 30h-4V30Z`,'#A858A4')+box(u-2,8-h,4,9,'#FFE490')));
const HUB=[1440,530];
const wheel=()=>at(...HUB,1,each([150,104],r=>oval(0,0,r,r,'none','#7C3C8C',8)+oval(0,0,r,r,'none','#FFB8C0',3.5))+line(each(12,i=>`M0 0L${pt([150*cos(i*30),150*sin(i*30)])}`),'#8C3C94',3.5)
  +each(12,i=>at(150*cos(i*30),150*sin(i*30),1,oval(0,0,16,16,rad([TANGERINE,MAGENTA,TEAL][i%3].slice(0,3)),'#68307C',2.5)+bulb(0,0,6))+bulb(104*cos(i*30+15),104*sin(i*30+15),4))+oval(0,0,17,17,body(M.gold),M.gold[3]));
const hills=()=>castle(1030,528)+path(curve([[-660,560],[-450,520],[-200,580],[40,566],[300,618],[560,580],[820,560],[1040,520],[1280,570],[1520,520],[1740,570]])+'V720H-660Z',lin(['#C864AC','#FF9C84'],[0,520,0,650],true))
  +path(curve([[-660,610],[-380,596],[-60,622],[300,630],[700,616],[1100,600],[1450,622],[1740,600]])+'V1920H-660Z',lin([[0,'#E8789C'],[.12,'#B45CA0'],[.35,'#6C3C88'],[1,'#281A52']],DOWN));
const ROWS=[[654,.2,0],[680,.26,0],[716,.33,1],[764,.42,1],[826,.52,2],[902,.63,2],[994,.75,3],[1104,.88,3],[1236,1.02,3],[1390,1.18,4],[1570,1.36,4],[1780,1.55,5],[2020,1.75,5]];
const streets=rows=>each(rows,([y,k,depth])=>each(Math.ceil(2500/(132*k)),i=>{const x=-700+(i+rnd(-.16,.16))*132*k,foot=y+rnd(-20,20)*k,v=Math.floor(rnd(0,7)),isTree=rnd()<.14;
  if(inRiver(x,foot+30*k,k)||y>1100&&Math.abs(x-X)<WIDE-130)return '';
  return isTree?thicket(x,foot-20*k,k*.95,haze(GREEN,MIST[depth]+.06,AIRS[depth]),v%2):house(x,foot,k,v,depth)}));
const town=()=>{seed(4);return hills()+water()+streets(ROWS.slice(0,4))+church(-400,740)+bridge(.27,.5)+streets(ROWS.slice(4,5))+tube(`M${HUB[0]-96} 830L${pt(HUB)}L${HUB[0]+96} 830`,11,haze(SLATE,.25,AIRS[2]))
  +streets(ROWS.slice(5,6))+bridge(.66,1.05)+boat(-530,1110)+streets(ROWS.slice(6))+glow(300,640,330,'#FFD078',.5)};

// ---------- the roof that carries the terrace
const dormer=a=>at(...R(WIDE+56,a,-196),[.5+.6*cos(a),1.1],glow(0,-56,120,'#FFB858',.45)+path(arch(8,4,56,130),SLATE[3])+path(arch(0,0,52,126),body(STONE),STONE[3],3)+path(arch(0,-12,36,100),lamplight(),STONE[3],3)
  +path('M-35-74Q-30-108-2-111Q-8-66-35-46ZM35-74Q30-108 2-111Q8-66 35-46Z',MAGENTA[1])+line('M0-12V-110M-36-56H36',STONE[3],3.5)+tube('M-58-74A58 58 0 0 1 58-74',9,STONE)
  +box(-52,-6,104,22,body(TEAL),TEAL[3],2.5)+each([-34,34,0],(x,i)=>blooms(x,-12,26,i==2?TANGERINE:MAGENTA)));
const mansard=()=>path(poly([...arc(R,WIDE+8,-90,90),...arc(R,WIDE+96,90,-90,-700)]),SLATE[3])
  +each(22,n=>{const j=21-n,r=WIDE+6+92*sin(Math.min(90,j*8+6));return each(times(58,i=>-90+(i+j%2/2)*3.13).sort((a,b)=>Math.abs(b)-Math.abs(a)),a=>{const t=Math.round((.56-a/330-j*.026+rnd(-.07,.07))*12);
    return stamp('slate'+Math.max(0,t),()=>scale(0,0,42,56,lit(SLATE,t/12),SLATE[3]),...R(r,a,-52-j*32),[Math.max(.3,cos(a)),1])})})
  +each([-66,-39,39,66,-13,13],dormer)+blur(6,.5,line(curve(arc(R,WIDE+8,-88,88,-42)),DUSK,20))
  +drum(X,Y+30,WIDE+14,30,STONE)+line(each(84,(_,t)=>`M${pt(R(WIDE+14,lerp(-86,86,t),-15))}v9`),STONE[2],7);
export const FLOOR=WIDE-22, disc=r=>`M${X-r} ${Y}a${r} ${r*.44} 0 0 0 ${2*r} 0a${r} ${r*.44} 0 0 0 ${-2*r} 0Z`;
const cat=(x,y)=>at(x,y,1,tube('M16-6Q44 0 38 30q-2 14 10 14',7,TANGERINE)+path('M-22 0C-30-30-16-44-12-50C-26-58-22-72-20-76L-22-94-6-82H6L22-94 20-76C24-68 24-56 12-50C20-40 30-24 22 0Z',body(TANGERINE),TANGERINE[3],2.5)
  +line('M8-36l12-3M8-24l15-2M8-12h15',TANGERINE[2],4)+line('M-14-68q4 4 8 0M4-68q4 4 8 0M-4-60q3 3 6 0',TANGERINE[3],2)+oval(-6,-28,8,16,'#FFF0D0'));
const chimneys=(x,y,h)=>box(x-46,y-h,76,h,body(BRICK),BRICK[3],2.5)+path(`M${x+30} ${y}v${-h}l24-12v${h}Z`,BRICK[2],BRICK[3])+line(each(Math.floor(h/18),j=>`M${x-46} ${y-j*18}h76m${-20-j%2*18} 0v-16m-36 0v16`),BRICK[2],1.8)
  +path(`M${x-54} ${y-h}l28-16h88v14l-26 16h-90Z`,body(STONE),STONE[3]);
const flue=()=>shade(-66,1262,56,16)+chimneys(-76,1262,120)+turned(-98,1136,[[13,0],[11,26],[9,40],[13,46]],TANGERINE)+oval(-98,1090,13,5.5,DUSK,TANGERINE[3],2)+at(-52,1136,.8,cat(0,0));
const telescope=()=>stands(1136,1250,1,tube('M-30 0L0-92 32 2M0-92L4 16',5,M.wood)+at(0,-104,1,each([[-46,6,30],[-20,10,44],[20,14,38]],([x,r,l])=>box(x,-r,l,2*r,lin(M.gold.slice(0,3),DOWN),M.gold[3]))
  +oval(58,0,6,15,body(TEAL),M.gold[3],2.5),-28)+oval(0,-96,7,7,body(SLATE),SLATE[3],2));
const roof=()=>{seed(6);return mansard()+path(disc(FLOOR),lin(['#E8A898','#BC8494','#845C88']),STONE[3],3)+clip(disc(FLOOR),oval(340,1020,560,300,rad([[0,'#FFD088',.7],[1,'#FFB070',0]])))};

export const scenery={
  back:{sky, clouds, balloon, town:()=>town()+roof(), wheel},
  front:{flue, telescope, light:()=>oval(300,580,640,640,rad([[0,'#FFF4C0',.3],[.2,'#FFC868',.14],[1,'#FFB050',0]]))}};
